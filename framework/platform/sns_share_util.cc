/*
 * Passes a translated text and its link to the device's chooser, and answers a request for a
 * screenshot with the callback alone.
 */
#include "framework/platform/sns_share_util.h"

#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "framework/util/text/translator.h"
#include "host/program/program.h"
#include "javalib/jthread.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {

void SNSShareUtil::ShareText(std::u16string_view text, std::u16string_view url) {
  // Translates first, so that a break which the translation brings in is replaced too.
  const std::u16string shared = StringUtil::Replace(Translator::Get().LT(text), u"<br>", u"\n");
  VelmoPlugin::ShowShareChooser(shared, url, u"");
}

void SNSShareUtil::ShareScreenshot(std::u16string_view /*text*/, std::u16string_view /*url*/,
                                   OnCaptureCompleted method) {
  Log::Info(u"ストレージにアクセス出来ないのでこの機能は廃止中");
  // Waits on a thread of its own so that the caller isn't held up; the callback itself goes to the
  // UI thread.
  JThread([method = std::move(method)] {
    JThread::Sleep(2000);
    if (method) UiThread::Run(method);
  }).Start();
}

}  // namespace velmo::loom
