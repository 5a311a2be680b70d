/*
 * Exercises the exchange of saves with the report server in both directions. An upload sends a
 * text about the device and the last errors, then the save in pieces of up to 1 MiB; a download
 * asks for the size, fetches the pieces and deletes the file once all have arrived. Publish plays
 * the server's side of a download, and the tests compare the queries in order.
 */
#include "framework/online/requests/support_report.h"

#include "framework/online/http.h"
#include "framework/resources/loading/load_task.h"
#include "tests/framework/online/online_fixture.h"

namespace velmo::loom {
namespace {

using namespace testing;

constexpr size_t kMega = 1 << 20;

class SupportReportTest : public OnlineTest {
 protected:
  /// The server holds `file`, and leaves `lost` bytes out of each piece.
  void Publish(std::string file, size_t lost = 0) {
    // One script serves three requests, told apart by their parameters: "size" gets the file's
    // length, "delete" a plain success, and anything else the piece at "pos".
    server_.On("save.php", [file = std::move(file), lost](const StandInRequest& request) {
      if (!request.Get("size").empty()) return Answer::Raw(std::to_string(file.size()));
      if (!request.Get("delete").empty()) return Answer::Ok();
      return Answer::Raw(
          file.substr(std::stoul(request.Get("pos")), std::stoul(request.Get("len")) - lost));
    });
  }
  std::vector<std::string> Queries() const {
    std::vector<std::string> queries;
    for (const StandInRequest& request : server_.Requests()) queries.push_back(request.Query());
    return queries;
  }

  Progress progress_;
};

TEST_F(SupportReportTest, AnUploadIsATextAndThenPieces) {
  LogIn();
  server_.On("gift.php", Answer::Refusal(7, "no"));
  // This refusal has to come before the upload, because the report's text ends with the last
  // error: "error=gift,7".
  EXPECT_THROW(VelmoBase::ConnectGift(u"a.b"), RefusalException);
  device_.Say<std::u16string>("GetModel", u"Raft");
  VelmoBase::SpOut(&progress_, Bytes(2'500'000), u" Ann\b\n", u"slot 1",
                   std::make_exception_ptr(ConnectionException(u"lost")));

  const std::vector<StandInRequest> pieces = server_.Requests("save.php");
  // One text and three pieces: 2,500,000 bytes are twice 1,048,576 and a rest of 402,848.
  ASSERT_THAT(pieces, SizeIs(4));
  EXPECT_EQ(pieces[0].path, "/reports/Qm3vRx8k/save.php");
  EXPECT_THAT(pieces[0].Query(),
              MatchesRegex("pid=5&ver=120&err=1&pkg=org.isle&file=info&index=0&name="
                           R"(\([0-9]{4}(\.[0-9]{2}){2}_[0-9]{2}(\.[0-9]{2}){2}\) Ann)"));
  EXPECT_THAT(*pieces[0].body,
              AllOf(StartsWith("dev="),
                    EndsWith("[Raft]\nver=120\nuserid=7001\nlocale=en-GB\npkg=org.isle\nslot 1\n"
                             "error=gift,7\nConnectionException: lost,-1")));
  // All parts carry the name made for the text, with its time and the trimmed "Ann", which ties
  // them together on the server.
  EXPECT_THAT(pieces[3].Query(), HasSubstr("&file=save&index=2&name=" + pieces[0].Get("name")));
  EXPECT_EQ(pieces[2].body->size(), kMega);
  EXPECT_EQ(pieces[3].body->size(), 402'848);
  EXPECT_EQ(progress_.Value(), 100);
}

TEST_F(SupportReportTest, ADownloadIsRemovedFromTheServerOnceItIsWhole) {
  // The second piece is the 15 bytes that begin with "NG". That is how a refusal begins in answer
  // to a size request, but within a piece it is data and must be kept.
  const std::string file = std::string(kMega, 'a') + "NG is data here";
  Publish(file);
  EXPECT_TRUE(VelmoBase::SpIn(&progress_, u"c1") == ToBytes(file));
  EXPECT_EQ(progress_.Value(), 100);
  EXPECT_THAT(
      Queries(),
      ElementsAre("pid=5&ver=120&load=c1.bin&size=1", "pid=5&ver=120&load=c1.bin&pos=0&len=1048576",
                  "pid=5&ver=120&load=c1.bin&pos=1048576&len=15", "pid=5&ver=120&delete=c1.bin"));
}

TEST_F(SupportReportTest, ThePlayersOwnUploadStays) {
  Publish("mine");
  EXPECT_EQ(VelmoBase::SpIn(nullptr, u""), ToBytes("mine"));
  EXPECT_THAT(Queries(), Each(HasSubstr("&load=save.bin")));
}

TEST_F(SupportReportTest, AShortPieceOrAWrongSizeIsAFailure) {
  // The size says 5 bytes and the piece brings 4, which must not pass for a whole file.
  Publish("whole", 1);
  EXPECT_THROW(VelmoBase::SpIn(nullptr, u"c1"), IOException);
  // 67108865 is one byte more than 64 MiB. A refusal fails as well, except for the code -200
  // below, which gives an empty result.
  for (const char* size : {"-1", "67108865", "NG\n5"}) {
    server_.On("save.php", Answer::Raw(size));
    EXPECT_THROW(VelmoBase::SpIn(nullptr, u"c1"), IOException) << size;
  }
  server_.On("save.php", Answer::Raw("NG\n-200"));
  EXPECT_THAT(VelmoBase::SpIn(nullptr, u"c1"), IsEmpty());
  // Looks back over every request of this test: after a failure the file must stay on the server
  // so that it can be fetched again.
  EXPECT_THAT(Queries(), Each(Not(HasSubstr("delete"))));
}

}  // namespace
}  // namespace velmo::loom
