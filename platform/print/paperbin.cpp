#include "platform/print/paperbin.h"

#include <QPrintEngine>
#include <QPrinter>

void SetPaperBin(QPrinter& printer, const QString& bin) {
  struct Bin {
    const char* name;
    QPrinter::PaperSource source;
    const char* slot;  // the print service's name for it; "" is the printer's own choice
  };
  static constexpr Bin kBins[] = {
      {"First", QPrinter::Upper, ""},         {"Lower", QPrinter::Lower, "bottom"},
      {"Middle", QPrinter::Middle, "middle"}, {"Manual", QPrinter::Manual, "manual"},
      {"Auto", QPrinter::Auto, "auto"},       {"Last", QPrinter::LastPaperSource, "bottom"},
  };
  const Bin* found = kBins;
  for (const Bin& one : kBins)
    if (bin.compare(QLatin1String(one.name), Qt::CaseInsensitive) == 0) found = &one;
#ifdef Q_OS_WIN
  printer.setPaperSource(found->source);
#else
  // Qt hands these options to the print service, but has a public name for the key on Windows only.
  constexpr auto kJobOptions = QPrintEngine::PrintEnginePropertyKey(0xfe00);
  // Names and values by turns, also what was chosen in the print dialog: a tray from there goes before this one.
  const QString name = "media-col";
  QStringList options = printer.printEngine()->property(kJobOptions).toStringList();
  if (const auto before = options.indexOf(name); before >= 0) options.remove(before, 2);
  if (*found->slot) options << name << QString("{media-source=%1}").arg(found->slot);
  printer.printEngine()->setProperty(kJobOptions, options);
#endif
}
