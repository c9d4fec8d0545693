/*
 * Drives RosWebService, and in places HttpsPost and TBaseEnvelope directly, against the local test
 * service. A typical test sets the answer and the settings, calls Send, and then compares
 * reply.xml with what was expected and the service's record with what should have been sent. A
 * failure is told in reply.xml as well, in place of an answer. Client and service share one
 * thread, so whatever waits for an answer must let the event loop run.
 */
#include "platform/files/save.h"
#include "roslink/envelope.h"
#include "roslink/https_post.h"
#include "roslink/ros_web_service.h"
#include "tests/roslink/service_fixture.h"

namespace {

struct WebService : ServiceFixture {
  const QByteArray answer = TestService::Message("<done by=\"Seán\"/>");

  WebService() {
    // Declaration and stylesheet must not reach the envelope, while the escaped &lt; and the
    // accented letter must arrive unchanged. The apostrophe and the accent in the file name are
    // part of the trial.
    SaveFile(folder + "/Seán's.xml", "<?xml version=\"1.0\"?><?xml-stylesheet href=\"a\"?><form a=\"&lt;á\">1</form>");
    // Shows whether a run replaces or removes what an earlier one left behind.
    SaveFile(folder + "/reply.xml", "an older reply");
    service.Answer(200, answer);
  }
  bool Send(const char* input = "Seán's.xml") { return RosWebService(0, input, "reply.xml", "2005", "forms/Check"); }
  QString Reply() const { return TextOf("reply.xml"); }
  /// The answer, or why there is none.
  static QString Outcome(const HttpsRequest& request) {
    try {
      // The post moves on only when Advance is called; the wait in between lets the service, in
      // the same thread, take the request and answer.
      HttpsPost post(request);
      while (!post.Advance()) QTest::qWait(5);
      return post.Answer();
    } catch (const std::exception& error) {
      return error.what();
    }
  }
};

TEST_F(WebService, SendsTheRootInAnEnvelopeAndKeepsTheReplyWithoutItsDeclaration) {
  // The declaration is in capitals here, which must not keep it from being taken off.
  service.Answer(200, "<?XML version=\"1.0\" encoding=\"UTF-8\"?>" + answer);
  ASSERT_TRUE(Send()) << qPrintable(Reply());
  EXPECT_EQ(Reply(), answer);
  EXPECT_TRUE(service.head.startsWith("POST /service "));
  EXPECT_TRUE(service.head.contains("SOAPAction: \"http://127.0.0.1/schemas/service#form11/v6\"\r\n"));
  EXPECT_TRUE(service.head.contains("Content-Type: text/xml; charset=UTF-8\r\n"));
  // The root of the input stands in the body character for character, with neither its declaration
  // nor its stylesheet.
  EXPECT_EQ(service.body.toStdString(),
            "<SOAP-ENV:Envelope xmlns:SOAP-ENV=\"http://schemas.xmlsoap.org/soap/envelope/\" "
            "xmlns:SOAP-ENC=\"http://schemas.xmlsoap.org/soap/encoding/\" "
            "xmlns:xsi=\"http://www.w3.org/2001/XMLSchema-instance\" xmlns:xsd=\"http://www.w3.org/2001/XMLSchema\">"
            "<SOAP-ENV:Header><Operation xmlns=\"http://127.0.0.1/schemas/service/\" Id=\"MsgOperation\">forms/Check"
            "</Operation></SOAP-ENV:Header><SOAP-ENV:Body Id=\"MsgBody\"><form a=\"&lt;á\">1</form></SOAP-ENV:Body>"
            "</SOAP-ENV:Envelope>");

  // Without its declaration it is read as UTF-8.
  const auto declared = [&](const char* as) { return u"<?xml version=\"1.0\" encoding=\"%1\"?>"_s.arg(as) + answer; };
  // Each reply is encoded as its declaration says, and each must be stored as the same UTF-8
  // bytes. The accented letter has one byte value in both Latin-1 and windows-1252, so toLatin1
  // serves for the two. The second has a line break before the declaration, where XML allows none;
  // the last two begin with a byte order mark.
  const QByteArray replies[] = {
      declared("ISO-8859-1").toLatin1(), "\r\n" + declared("windows-1252").toLatin1(),
      "\xEF\xBB\xBF" + declared("UTF-8").toUtf8(),
      QStringEncoder(QStringEncoder::Utf16, QStringEncoder::Flag::WriteBom)(declared("UTF-16"))};
  for (const QByteArray& reply : replies) {
    service.Answer(200, reply);
    EXPECT_TRUE(Send());
    EXPECT_EQ(Reply(), answer);
  }
}

TEST_F(WebService, TakesTheMethodFromTheYearAndOwnSettingsOnlyWhenTheyOverride) {
  const auto method = [](const char* year) { return TBaseEnvelope(year, "").GetAction().section('#', 1).chopped(1); };
  // A year of two digits is not completed: "05" gets version 4, as an empty year does, and not the
  // 6 of 2005.
  for (const auto& [year, version] : {std::pair("2005", 6), {"2004", 5}, {"2002", 4}, {"05", 4}, {"", 4}}) {
    EXPECT_EQ(method(year), "form11/v" + QString::number(version)) << year;
  }
  // Without Override these three settings must change nothing, which the next two checks show.
  SetOwn("", "URL", "https://trial.example");
  SetOwn("\\Computation", "Method", "other");
  SetOwn("\\Computation", "", "urn:operations");
  EXPECT_EQ(method("2005"), "form11/v6");
  EXPECT_EQ(TBaseEnvelope("2005", "").GetURL(), "https://" + service.Host() + "/service");

  // One switch brings in all of them together: the host in both addresses, the method after # and
  // the namespace of the Operation element.
  SetOwn("\\Computation", "Override", "1");
  const TBaseEnvelope own("2005", "forms/Check");
  EXPECT_EQ(own.GetURL(), "https://trial.example/service");
  EXPECT_EQ(own.GetAction(), "\"http://trial.example/schemas/service#other\"");
  EXPECT_TRUE(own.BuildPacket(folder + "/Seán's.xml").contains("\"urn:operations\" Id=\"MsgOperation\">forms/Check<"));
}

TEST_F(WebService, KeepsAFaultAsItCameAndSaysWhatElseWentWrong) {
  // A failed Send has to return false and also leave its reason in reply.xml.
  const auto fails = [&](const QString& reply, const char* input = "Seán's.xml") {
    EXPECT_FALSE(Send(input)) << qPrintable(reply);
    EXPECT_TRUE(Reply().contains(reply)) << qPrintable(Reply());
  };
  const QByteArray fault = TestService::Message("<s:Fault><faultstring>No</faultstring></s:Fault>");
  // A fault is kept whole under status 500 and 200 alike, whereas other bodies give way to a
  // message. Cutting five characters off the answer leaves its last tag open. The spaces after the
  // last answer are valid XML, so only its length can be the reason for refusing it.
  const std::tuple<int, QByteArray, QString> answers[] = {{500, fault, fault},
                                                          {200, fault, fault},
                                                          {404, "<html>Not here</html>", "HTTP status 404"},
                                                          {500, "", "HTTP status 500"},
                                                          {200, "Please log in", "can't be read"},
                                                          {200, answer.chopped(5), "can't be read"},
                                                          {200, answer + QByteArray(5'000'000, ' '), "too long"}};
  for (const auto& [status, body, reply] : answers) {
    service.Answer(status, body);
    fails(reply);
  }

  service.Answer(200, answer);
  fails("could not be read", "missing.xml");
  // Outside test mode the certificate is checked, and nobody vouches for this one. Answer emptied
  // body above, so body tells whether the return left before the refusal.
  SetOwn("", "IsTest", "0");
  fails("certificate of the ROS server can't be verified");
  EXPECT_EQ(service.body, "") << "whoever answered has got the return";
  // Nothing is expected to listen on port 1, so the connection itself fails.
  Settings::kRosServer.Write("127.0.0.1:1");
  fails("The exchange with the ROS server failed");
  Settings::kRosServer.Write("http://" + service.Host());
  fails("must begin with https://");
  Settings::kRosServer.Write("");
  fails("PT.INI, section [ROS]");
  // The failures are told in the file alone; no message was shown along the way.
  EXPECT_EQ(messages.Take(), QStringList());
}

TEST_F(WebService, EndsWithoutAFileWhenTheUserCancels) {
  const std::function<void(QWidget*)> ways[] = {
      [](QWidget* dialog) { dialog->findChild<QPushButton*>("CancelBBtn")->click(); },
      [](QWidget* dialog) { QTest::keyClick(dialog, Qt::Key_Escape); }, [](QWidget* dialog) { dialog->close(); }};
  for (const auto& cancel : ways) {
    service.Answer(TestService::kSilent);
    // Called from within Send, once the request has come in and while the dialog is open; there is
    // no other moment at which the test can reach that dialog.
    service.Received = [&] {
      QWidget* dialog = QApplication::activeModalWidget();
      EXPECT_FALSE(dialog->findChild<QPushButton*>("OkBBtn")->isEnabled());
      // Return on the Cancel button must not cancel; only the three ways above do.
      QTest::keyClick(dialog->findChild<QPushButton*>("CancelBBtn"), Qt::Key_Return);
      EXPECT_TRUE(dialog->isVisible());
      cancel(dialog);
    };
    EXPECT_FALSE(Send());
    // The older reply must be gone too, or it would pass for the answer to this request.
    EXPECT_EQ(Reply(), "none");
  }
}

TEST_F(WebService, GivesUpOnAServerThatKeepsSilent) {
  service.Answer(TestService::kSilent);
  // Any certificate is accepted so that the exchange gets past the handshake and meets the
  // silence. Half a second replaces the usual limit to keep the test short.
  EXPECT_EQ(Outcome({.url = "https://" + service.Host(),
                     .body = "<a/>",
                     .acceptsAnyCertificate = true,
                     .longestSilence = std::chrono::milliseconds(500)}),
            "The ROS server has stopped answering.");
}

TEST_F(WebService, TrustsACertificateThatIsVouchedForUnderItsOwnNameOnly) {
  const QString authorities = folder + "/trusted.pem";
  // The certificate is signed by itself, so it can stand as its own authority.
  SaveFile(authorities, service.Certificate());
  // Reaches the same server under a name that the certificate does not carry. This trial comes
  // first, while body is still empty, to show that nothing was sent.
  const QString otherName = service.Host().replace("127.0.0.1", "localhost");
  EXPECT_TRUE(Outcome({.url = "https://" + otherName, .body = "<a/>", .authorities = authorities})
                  .contains("can't be verified"));
  EXPECT_EQ(service.body, "");
  EXPECT_EQ(Outcome({.url = "https://" + service.Host(), .body = "<a/>", .authorities = authorities}), answer);
}

TEST_F(WebService, LeavesTheOfficeAsTheSettingsSayAndLogsNoPassword) {
  // An empty user means that no login is offered, though a password is set. Type 0 leaves the
  // firewall out, and type 7 is expected to go straight. In the last row the firewall is asked for
  // the proxy, which has the same port, so one socket speaks SOCKS5 first and CONNECT after it.
  // The password holds a colon and an @ to show that neither cuts it short.
  const struct {
    const char *proxy, *type, *user, *way;
  } cases[] = {{"", "1", "", "tunnel"},
               {"", "4", "ann", "tunnel ann:se:c@ret"},
               {"", "5", "", "SOCKS4"},
               {"", "3", "ann", "SOCKS5 ann:se:c@ret"},
               {"", "7", "ann", ""},
               {"127.0.0.1", "0", "ann", "tunnel"},
               {"127.0.0.1", "6", "ann", "SOCKS5 ann:se:c@ret tunnel"}};
  Settings::kProxyPort.Write(service.FirewallPort());
  Settings::kFirewallHost.Write("127.0.0.1");
  Settings::kFirewallPort.Write(service.FirewallPort());
  Settings::kFirewallPassword.Write("se:c@ret");
  for (const auto& [proxy, type, user, way] : cases) {
    Settings::kProxyServer.Write(proxy);
    Settings::kFirewallType.Write(type);
    Settings::kFirewallUser.Write(user);
    service.Answer(200, answer);
    EXPECT_TRUE(Send()) << type << ' ' << qPrintable(Reply());
    EXPECT_EQ(service.way.toStdString(), way);
    const QString log = TextOf("ros_diag.log");
    EXPECT_TRUE(log.contains(";FirewallType:" + QString(type)) && log.contains("Data transfer complete"));
    // Only the end of the password is looked for, so a log that hides no more than the part before
    // the colon is caught as well.
    EXPECT_FALSE(log.contains("c@ret"));
  }

  // A proxy's login can only stand in its address, which libcurl quotes when it can't use it.
  Settings::kFirewallType.Write("0");
  // The word "port" in place of a number makes the second address unusable. The complaint may
  // stand in the log or in the reply, so both are searched.
  for (const auto& [proxy, isUsable] :
       {std::pair("bob:hidden@127.0.0.1", true), {"bob:hidden@127.0.0.1:port", false}}) {
    Settings::kProxyServer.Write(proxy);
    EXPECT_EQ(Send(), isUsable);
    EXPECT_FALSE((TextOf("ros_diag.log") + Reply()).contains("hidden")) << proxy;
  }
}

TEST_F(WebService, KeepsCopiesOnlyForDebuggingAndNeedsNoLog) {
  // A folder under the log's name keeps the log from being opened as a file, and the exchange must
  // succeed all the same.
  QDir(folder).mkdir("ros_diag.log");
  Settings::kRosDebugFolder.Write(folder);
  ASSERT_TRUE(Send());
  // Naming a folder is not enough; copies are kept once the debug setting is on.
  EXPECT_EQ(TextOf(" ROS Request.Xml"), "none");

  Settings::kRosDebug.Write("1");
  ASSERT_TRUE(Send());
  EXPECT_EQ(TextOf(" ROS Request.Xml"), service.body + "\r\n");
  EXPECT_EQ(TextOf(" ROS Reply.Xml"), answer + "\r\n");
  // The copy holds a client's return, so neither the group nor others may read it.
  EXPECT_FALSE(QFile::permissions(folder + "/ ROS Request.Xml") & (QFile::ReadGroup | QFile::ReadOther));
}

TEST_F(WebService, ReadsTheSettingsOfTheCorporationEditionWhereThatStandsAlone) {
  SaveFile(folder + "/CT.INI", "[ROS]\nServer=companies.example\n");
  // The file is empty: that it exists is what counts. Once the second program stands beside it,
  // the usual settings apply again.
  SaveFile(folder + "/rorivodu.exe", {});
  EXPECT_EQ(RosServer(), "companies.example");
  SaveFile(folder + "/kestra2000.exe", {});
  EXPECT_EQ(RosServer(), service.Host());
}

}  // namespace
