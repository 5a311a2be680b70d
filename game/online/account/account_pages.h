#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

// The way to the pages of the player's account with the maker, which open in the browser. Whatever
// names the player or the game goes there enciphered, and only the service can do that. All of it
// runs on the UI thread, over some frames. No screen leads there yet.
namespace game {

struct Secret {
  std::u16string value;
  std::u16string_view kind;       // tells the service what the value is
  std::u16string_view errorCode;  // for the player, when it can't be enciphered
};
using Ciphers = std::vector<std::u16string>;
/// One after the other. The first failure is shown to the player, and `then` is not called.
void Encipher(std::vector<Secret> secrets, std::function<void(const Ciphers&)> then);

void ShowServerError(std::u16string_view errorCode);
/// Nothing opens while the base is not set.
void OpenAccountPage(const std::u16string& base, const std::u16string& page);
std::u16string GetProductId();

}  // namespace game
