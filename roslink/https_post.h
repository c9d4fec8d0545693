#pragma once

#include <curl/curl.h>

#include <chrono>

#include "roslink/service_settings.h"

struct HttpsRequest {
  QString url{};
  QStringList headers{};  // "Name: value"
  QByteArray body{};
  WayOut way{};
  bool acceptsAnyCertificate = false;
  QString authorities{};  // a file of the certificates that are trusted, in place of the system's
  std::chrono::milliseconds timeToConnect = std::chrono::seconds(30);
  std::chrono::milliseconds longestSilence = std::chrono::minutes(2);
};

/// One POST that never waits: its owner calls Advance until that says it is over. Destroying it breaks the line.
class HttpsPost {
 public:
  explicit HttpsPost(const HttpsRequest& request);
  ~HttpsPost();
  Q_DISABLE_COPY_MOVE(HttpsPost)

  /// Does what can be done at once. True when the whole answer is there; an error says why it never will be.
  bool Advance();

  bool IsConnected() const;
  /// Sent and received so far.
  qint64 BytesTransferred() const;
  int Status() const;
  const QByteArray& Answer() const { return answer_; }

 private:
  void Set(CURLoption option, const QString& text);
  void Set(CURLoption option, long number);
  void TakeWayOut(const WayOut& way);
  void CheckSilence();

  std::unique_ptr<CURLM, decltype(&curl_multi_cleanup)> transfers_{nullptr, curl_multi_cleanup};
  std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers_{nullptr, curl_slist_free_all};
  char reason_[CURL_ERROR_SIZE] = {};
  QByteArray answer_;
  std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> transfer_{nullptr, curl_easy_cleanup};  // points to those above
  std::chrono::milliseconds longestSilence_;
  QDeadlineTimer silence_;
  qint64 bytesBefore_ = 0;
};
