// Makes the help document that F1 opens.
//   makehelp TEXT.MD OUTPUT.PDF
int main(int argc, char** argv) {
  // Must come before the application object, which picks its platform when it is made. No display
  // is needed then.
  qputenv("QT_QPA_PLATFORM", "offscreen");
  const QGuiApplication application(argc, argv);
  // value() gives an empty name for a missing argument, so opening fails and the tool returns 1.
  QFile text(application.arguments().value(1));
  if (!text.open(QIODevice::ReadOnly)) return 1;

  QPdfWriter pages(application.arguments().value(2));
  pages.setTitle("Nimbra PT");
  pages.setPageSize(QPageSize(QPageSize::A4));
  pages.setPageMargins({0, 0, 0, 0});  // the document has margins of its own
  QTextDocument document;
  document.setDefaultFont(QFont("Liberation Sans", 10));
  document.setMarkdown(QString::fromUtf8(text.readAll()));
  for (QTextBlock block = document.begin(); block.isValid(); block = block.next()) {
    QTextBlockFormat format = block.blockFormat();
    format.setTopMargin(format.headingLevel() > 0 ? 14 : 4);
    format.setBottomMargin(4);
    format.setLineHeight(125, QTextBlockFormat::ProportionalHeight);
    // blockFormat() gave a copy, so the changed format has to be written back through a cursor.
    QTextCursor(block).setBlockFormat(format);
  }
  document.print(&pages);
  return 0;
}
