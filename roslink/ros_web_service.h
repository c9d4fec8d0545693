#pragma once

/// Sends the root element of a document to the Revenue's service, in a window that shows how far it is. True when the
/// service has answered: `outputXmlFile` then holds the reply, without its XML declaration. Otherwise it holds the
/// service's fault, or a sentence on what went wrong; after Cancel there is no such file.
/// `window` is the caller's, or 0. Texts and file names are UTF-8.
extern "C" Q_DECL_EXPORT bool RosWebService(quintptr window, const char* inputXmlFile, const char* outputXmlFile,
                                            const char* taxYear, const char* operation);
