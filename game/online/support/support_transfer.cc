/*
 * Moves data to and from the support server in numbered pieces, going to the UI thread for
 * whatever touches the saves. `Run` drives both directions: `Prepare` fixes the count, `Move`
 * handles one piece, `Conclude` finishes. Both counters outlive a failed run, so calling `Run`
 * again on the same object resumes it. An upload is collected once and sent from memory; a
 * download fills a buffer of the announced size, which is checked as a whole before a save is
 * replaced.
 */
#include "game/online/support/support_transfer.h"

#include <algorithm>

#include "framework/online/http.h"
#include "framework/online/velmo_base.h"
#include "framework/util/text/blanks.h"
#include "game/online/support/support_data.h"
#include "game/state/app_data.h"
#include "host/base/log.h"
#include "javalib/encoding.h"
#include "javalib/jstring.h"
#include "javalib/ui_thread.h"
#include "javalib/url_encoder.h"

namespace game {
namespace {

std::u16string Number(size_t value) {
  return JLong::ToString(static_cast<int64_t>(value));
}

// The parameters are appended with "&", so the configured address must already contain a query.
std::u16string SupportUrl() {
  VelmoBase::RequireOnline();
  const std::u16string server = VelmoBase::URL_SP();
  if (server.empty()) throw IOException(u"No server for support has been set.");
  return server + u"&ver=" + Number(AppData::APPLI_VERSION);
}

// Rounds up: 5120001 bytes make (5120001 + 5119999) / 5120000 = 2 pieces, and no bytes make none.
int CountPieces(const Bytes& data) {
  constexpr size_t kSize = SupportTransfer::kPieceSize;
  return static_cast<int>((data.size() + kSize - 1) / kSize);
}

// A view into `data`, not a copy, so `SupportDownload::Move` can write through it. The last piece
// is what remains: of 5120001 bytes, piece 1 has one.
std::span<uint8_t> PieceOf(Bytes& data, int piece) {
  const std::span<uint8_t> rest = std::span(data).subspan(piece * SupportTransfer::kPieceSize);
  return rest.first(std::min(rest.size(), SupportTransfer::kPieceSize));
}

/// None for what is no save.
std::optional<SupportData::Delivery> TryCheck(std::span<const uint8_t> received) {
  try {
    return SupportData::Check(received);
  } catch (const std::exception& failure) {
    host::WriteLog(u"The download from support is refused: " + Describe(failure));
    return std::nullopt;
  }
}

}  // namespace

void SupportTransfer::Run() {
  try {
    if (taskMax_ == 0) taskMax_ = Prepare();
    // `done_` rises after `Move` returns, so a piece that raises is not counted.
    for (; done_ < taskMax_; ++done_) Move(done_);
    Conclude();
  } catch (const std::exception& failure) {
    // The player is only asked whether to try again.
    host::WriteLog(u"The transfer with support has failed: " + Describe(failure));
    throw;
  }
}

int SupportUpload::Prepare() {
  SupportData::Upload upload = UiThread::Run([this] { return SupportData::Collect(id_); });
  info_ = Encode(upload.info, u"UTF-8");
  data_ = std::move(upload.data);
  return 1 + CountPieces(data_);
}

void SupportUpload::Move(int piece) {
  // Piece 0 is the info, so the data is numbered one lower: `Move(1)` posts data piece 0.
  if (piece == 0) return AppData::Post(SupportUrl(), u"info", u"0", date_, info_);
  AppData::Post(SupportUrl(), u"save", Number(piece - 1), date_, PieceOf(data_, piece - 1));
}

/// These answers carry no status, only "NG" in front of a refusal.
Bytes SupportDownload::Fetch(const std::u16string& what) const {
  const std::u16string file = code_.empty() ? u"save" : URLEncoder::Encode(code_);
  Bytes answer = Http::Connect(SupportUrl() + u"&load=" + file + u".bin" + what, {}, false);
  if (answer.size() >= 2 && answer[0] == 'N' && answer[1] == 'G') {
    throw IOException(u"The server for support has refused the download.");
  }
  return answer;
}

int SupportDownload::Prepare() {
  const int64_t size = JLong::ParseLong(TrimBlanks(JString::New(Fetch(u"&size=1"))));
  if (size < 0 || size > int64_t{VelmoBase::kLargestDownload}) {
    throw InvalidDataException(u"The server for support announces a size that can't be.");
  }
  recv_.assign(size, 0);
  return CountPieces(recv_);
}

void SupportDownload::Move(int piece) {
  const std::span<uint8_t> room = PieceOf(recv_, piece);
  const Bytes answer =
      Fetch(u"&pos=" + Number(piece * kPieceSize) + u"&len=" + Number(room.size()));
  if (answer.size() != room.size()) throw IOException(u"A piece of the download is not whole.");
  std::ranges::copy(answer, room.begin());
}

void SupportDownload::Conclude() {
  // A kept outcome prevents a second store when just the deletion failed and the run is repeated.
  // When storing raises, it stays empty and the next run stores again.
  if (!outcome_) outcome_ = UiThread::Run([this] { return Store(); });
  // What could not be read as a save stays on the server.
  if (code_.empty() || outcome_ == Outcome::kNoSave) return;
  Http::Connect(SupportUrl() + u"&delete=" + URLEncoder::Encode(code_) + u".bin", {}, true);
}

/// A disk that fails is a failure of the run, which the player may try again.
SupportDownload::Outcome SupportDownload::Store() const {
  if (recv_.empty()) return Outcome::kNothingThere;
  const std::optional<SupportData::Delivery> delivery = TryCheck(recv_);
  if (!delivery) return Outcome::kNoSave;
  // Outside `TryCheck`, so that a failure to write is raised rather than taken for `kNoSave`.
  delivery->Store();
  return Outcome::kStored;
}

}  // namespace game
