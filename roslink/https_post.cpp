/*
 * Sends one HTTPS request through libcurl without blocking the caller. The constructor sets every
 * option, chooses the way through proxy or firewall and starts the clock for silence. Advance is
 * then called again and again: it moves the transfer on, returns false while it runs and true when
 * the answer is complete, and fails on an error or after too long a silence. Receive gathers the
 * answer in a member that the length and silence checks also read.
 */
#include "roslink/https_post.h"

#include "platform/fail.h"

namespace {

/// Three ways out, each under two numbers.
std::optional<long> KindOfFirewall(const WayOut& way) {
  constexpr long kFirewalls[] = {CURLPROXY_HTTP, CURLPROXY_SOCKS4, CURLPROXY_SOCKS5};
  if (way.firewall.host.isEmpty() || way.firewallType < 1 || way.firewallType > 6) return {};
  // Types 1 and 4 are HTTP, 2 and 5 SOCKS4, 3 and 6 SOCKS5: type 5 gives (5 - 1) % 3 = 1, the
  // second entry.
  return kFirewalls[(way.firewallType - 1) % 3];
}

// Built with QUrl so that characters such as @ or : in the user name or password are encoded and
// can't be taken for parts of the address.
QString SocksUrl(const WayOut& way, long kind) {
  QUrl url;
  url.setScheme(kind == CURLPROXY_SOCKS4 ? "socks4" : "socks5");
  url.setHost(way.firewall.host);
  url.setPort(way.firewall.port);
  if (!way.firewallUser.isEmpty()) {
    url.setUserName(way.firewallUser);
    url.setPassword(way.firewallPassword);
  }
  return url.toString(QUrl::FullyEncoded);
}

/// A computation has some thousand bytes; an answer without end must not use up the memory.
constexpr qsizetype kLongestAnswer = 4'000'000;

size_t Receive(char* bytes, size_t, size_t count, void* answer) {
  // Returning less than count makes libcurl break off the transfer. The bytes are appended before
  // the test, so the answer is then longer than kLongestAnswer, and Advance can tell this case
  // from other write errors.
  return static_cast<QByteArray*>(answer)->append(bytes, count).size() <= kLongestAnswer ? count : 0;
}

// Number must be the very type that libcurl writes for this item, long or curl_off_t. They differ
// in size on some platforms, and a wrong one would corrupt memory.
template <class Number>
Number Info(CURL* transfer, CURLINFO what) {
  Number number = 0;
  curl_easy_getinfo(transfer, what, &number);
  return number;
}

void Check(CURLcode result) {
  if (result != CURLE_OK)
    Fail(u"The connection to the ROS server can't be set up: %1."_s.arg(curl_easy_strerror(result)));
}

}  // namespace

HttpsPost::HttpsPost(const HttpsRequest& request) : longestSilence_(request.longestSilence) {
  // Runs once in the process. Its result is kept, so after a failed start each later request fails
  // here too.
  static const CURLcode started = curl_global_init(CURL_GLOBAL_DEFAULT);
  Check(started);
  transfers_.reset(curl_multi_init());
  transfer_.reset(curl_easy_init());
  if (!transfers_ || !transfer_) Check(CURLE_FAILED_INIT);

  // Without "Expect:" a long message would wait for leave to be sent, which not every server gives.
  for (const QString& header : request.headers + QStringList("Expect:")) {
    // libcurl copies the text of a header but not the list, so the list is a member and has to
    // last as long as the transfer.
    headers_.reset(curl_slist_append(headers_.release(), header.toUtf8().constData()));
  }
  Set(CURLOPT_URL, request.url);
  Set(CURLOPT_PROTOCOLS_STR, "https");
  Set(CURLOPT_USERAGENT, "Nimbra PT");
  // Must be set before the body is copied below, or libcurl would measure the body as a C string
  // and stop at a zero byte.
  Set(CURLOPT_POSTFIELDSIZE, request.body.size());
  Set(CURLOPT_SSL_VERIFYPEER, request.acceptsAnyCertificate ? 0 : 1);
  // The value 2 demands that the certificate bears the host's name.
  Set(CURLOPT_SSL_VERIFYHOST, request.acceptsAnyCertificate ? 0 : 2);
  if (!request.authorities.isEmpty()) Set(CURLOPT_CAINFO, request.authorities);
  Set(CURLOPT_CONNECTTIMEOUT_MS, request.timeToConnect.count());
  Set(CURLOPT_QUICK_EXIT, 1);  // Cancel doesn't wait for a name server
  Check(curl_easy_setopt(transfer_.get(), CURLOPT_COPYPOSTFIELDS, request.body.constData()));
  Check(curl_easy_setopt(transfer_.get(), CURLOPT_HTTPHEADER, headers_.get()));
  // From here on libcurl holds the addresses of reason_ and answer_, so this object must stay
  // where it is in memory until the transfer is removed.
  Check(curl_easy_setopt(transfer_.get(), CURLOPT_ERRORBUFFER, reason_));
  Check(curl_easy_setopt(transfer_.get(), CURLOPT_WRITEFUNCTION, Receive));
  Check(curl_easy_setopt(transfer_.get(), CURLOPT_WRITEDATA, &answer_));
  TakeWayOut(request.way);
  if (curl_multi_add_handle(transfers_.get(), transfer_.get()) != CURLM_OK) Check(CURLE_FAILED_INIT);
  silence_.setRemainingTime(longestSilence_);
}

// The transfer has to leave the multi handle before either of them is freed.
HttpsPost::~HttpsPost() { curl_multi_remove_handle(transfers_.get(), transfer_.get()); }

// The temporary UTF-8 text may vanish after the call, as libcurl keeps its own copy of string
// options.
void HttpsPost::Set(CURLoption option, const QString& text) {
  Check(curl_easy_setopt(transfer_.get(), option, text.toUtf8().constData()));
}

void HttpsPost::Set(CURLoption option, long number) { Check(curl_easy_setopt(transfer_.get(), option, number)); }

/// The settings alone decide, not the proxies of the environment. A proxy can lie behind a SOCKS firewall; a tunnel
/// takes its place.
void HttpsPost::TakeWayOut(const WayOut& way) {
  const std::optional<long> firewall = KindOfFirewall(way);
  // A SOCKS firewall with a proxy makes a chain of two steps. An HTTP firewall makes none: it is
  // used alone, even when a proxy is set.
  const bool isChain = firewall && *firewall != CURLPROXY_HTTP && !way.proxy.host.isEmpty();
  const bool isFirewallAlone = firewall && !isChain;
  const Gateway& gateway = isFirewallAlone ? way.firewall : way.proxy;
  // An empty text is not the same as leaving the option unset. Unset, libcurl would look into the
  // environment for it; the same holds for the proxy below.
  Set(CURLOPT_NOPROXY, "");
  Set(CURLOPT_PROXY, gateway.host);
  Set(CURLOPT_PROXYPORT, gateway.port);
  if (isChain) {
    Set(CURLOPT_PRE_PROXY, SocksUrl(way, *firewall));
    Set(CURLOPT_PROXYAUTH, long(CURLAUTH_NONE));  // or the proxy would be given the firewall's password
  }
  if (!isFirewallAlone) return;
  Set(CURLOPT_PROXYTYPE, *firewall);
  if (way.firewallUser.isEmpty()) return;
  Set(CURLOPT_PROXYUSERNAME, way.firewallUser);
  Set(CURLOPT_PROXYPASSWORD, way.firewallPassword);
}

bool HttpsPost::Advance() {
  int count = 0;
  const CURLMcode state = curl_multi_perform(transfers_.get(), &count);
  if (state != CURLM_OK) Fail(u"The exchange with the ROS server failed: %1."_s.arg(curl_multi_strerror(state)));
  // The count is used twice, first for running transfers and now for waiting messages. With a
  // single transfer, a message means that it has ended.
  const CURLMsg* end = curl_multi_info_read(transfers_.get(), &count);
  if (!end) {
    CheckSilence();
    return false;
  }
  // An HTTP error such as 500 also counts as a complete exchange here; the caller learns of it
  // from Status().
  if (end->data.result == CURLE_OK) return true;
  // Asked before the general reasons, because libcurl would report this as a mere write error.
  if (answer_.size() > kLongestAnswer) Fail("The answer of the ROS server is too long.");
  // The full reason may quote a proxy's address with the password in it.
  const QString reason = *reason_ && !strchr(reason_, '@') ? reason_ : curl_easy_strerror(end->data.result);
  if (end->data.result == CURLE_PEER_FAILED_VERIFICATION) {
    Fail("Nothing was sent, because the certificate of the ROS server can't be verified: " + reason + '.');
  }
  Fail("The exchange with the ROS server failed: " + reason + '.');
}

void HttpsPost::CheckSilence() {
  const qint64 bytes = BytesTransferred();
  // Any change in the byte count restarts the clock. Time spent on connecting moves no bytes and
  // so counts as silence.
  if (std::exchange(bytesBefore_, bytes) != bytes) silence_.setRemainingTime(longestSilence_);
  if (silence_.hasExpired()) Fail("The ROS server has stopped answering.");
}

// This time stays 0 until the connection, with its TLS handshake, is ready for the request.
bool HttpsPost::IsConnected() const { return Info<curl_off_t>(transfer_.get(), CURLINFO_PRETRANSFER_TIME_T) > 0; }

// Counts both directions, so a slow upload is no silence either. Of the answer, the body alone is
// counted.
qint64 HttpsPost::BytesTransferred() const {
  return Info<curl_off_t>(transfer_.get(), CURLINFO_SIZE_UPLOAD_T) + answer_.size();
}

// It is 0 as long as no response has come.
int HttpsPost::Status() const { return Info<long>(transfer_.get(), CURLINFO_RESPONSE_CODE); }
