#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "practice/administration/document_kinds.h"
#include "windows/data_entry.h"

namespace {

const QStringList kFlags{"Y", "N"};

/// Offers Y and N in a cell; what is picked is saved at once.
class FlagList : public QStyledItemDelegate {
 public:
  explicit FlagList(Grid* grid) : QStyledItemDelegate(grid), grid_(grid) {}

  QWidget* createEditor(QWidget* cell, const QStyleOptionViewItem&, const QModelIndex&) const override {
    auto* list = new QComboBox(cell);
    list->addItems(kFlags);
    connect(list, &QComboBox::activated, this, [self = const_cast<FlagList*>(this), list] {
      emit self->commitData(list);
      emit self->closeEditor(list);
      self->grid_->Save();
    });
    return list;
  }
  void setEditorData(QWidget* list, const QModelIndex& cell) const override {
    static_cast<QComboBox*>(list)->setCurrentIndex(int(kFlags.indexOf(cell.data().toString())));
  }
  void setModelData(QWidget* list, QAbstractItemModel* model, const QModelIndex& cell) const override {
    const QString flag = static_cast<QComboBox*>(list)->currentText();
    if (!flag.isEmpty()) model->setData(cell, flag);
  }

 private:
  Grid* grid_;
};

/// The rows of one kind of document as a list in which nothing but the flags can be changed.
class TfrmSupportingDoc : public TfrmDataEntry {
 public:
  TfrmSupportingDoc(const EntrySpec& spec, const DocumentKind& kind) : TfrmDataEntry(spec), kind_(kind) {}

 protected:
  void OpenTables() override {
    tbl1.SetFilter([this](const Row& row) { return kind_.Holds(row); });
    tbl1.SetFiltered(true);
    tbl1.BeforePost = [this] {
      if (kind_.flagged) kind_.flagged(tbl1.Buffer());
      return true;
    };
  }

  void FormCreate() override {
    TfrmDataEntry::FormCreate();
    for (const char* command : {"Add", "Edit", "Delete", "Summary", "View"}) Find<QAction>(command)->setVisible(false);
    if (IsReadOnly()) return;
    Summary().SetEditable(true, false);
    Summary().setItemDelegate(new FlagList(&Summary()));
    Summary().setCurrentIndex(Summary().model()->index(0, FirstFlag()));
    Summary().installEventFilter(this);
    layout()->addWidget(new QLabel("Type Y for a document that is on file, N for one that is not."));
  }

  void ViewClick() override {}
  void Closing() override { Summary().Save(); }

  /// A letter sets the flag of the marked line at once.
  bool eventFilter(QObject*, QEvent* event) override {
    if (event->type() != QEvent::KeyPress || !tbl1.HasRows()) return false;
    const auto* key = static_cast<QKeyEvent*>(event);
    const QString letter = key->text().toUpper();
    if (letter.isEmpty() || !letter[0].isLetterOrNumber() ||
        (key->modifiers() & (Qt::AltModifier | Qt::ControlModifier)))
      return false;
    QModelIndex cell = Summary().currentIndex();
    if (spec.grid[std::max(cell.column(), 0)].isReadOnly) cell = cell.siblingAtColumn(FirstFlag());
    if (!kFlags.contains(letter))
      ShowError("Only 'Y 'or 'N' are valid characters");
    else if (Summary().model()->setData(cell, letter))
      Summary().Save();
    return true;
  }

 private:
  int FirstFlag() const {
    return int(std::ranges::find(spec.grid, false, &GridColumn::isReadOnly) - spec.grid.begin());
  }

  const DocumentKind& kind_;
};

class TFrmSupDocListing : public Form {
 public:
  TFrmSupDocListing() : Form("Supporting Documentation") {
    auto* kinds = new QListWidget;
    kinds->setObjectName("ListBox1");
    for (const DocumentKind& kind : DocumentKinds()) kinds->addItem(kind.name);
    kinds->setCurrentRow(0);
    QPushButton* open = MakeButton("bbtnOk", "&Open");
    QPushButton* close = MakeButton("bbtnCancel", "&Close");
    auto* layout = new QGridLayout(this);
    layout->addWidget(kinds, 0, 0, 1, 3);
    layout->addWidget(open, 1, 1);
    layout->addWidget(close, 1, 2);
    layout->setColumnStretch(0, 1);
    kinds->setMinimumSize(390, kinds->sizeHintForRow(0) * kinds->count() + 8);
    kinds->setFocus();
    SetDefaultButton(open);
    SetCancelButton(close);
    connect(open, &QPushButton::clicked, this,
            [kinds] { OpenForm(DocumentKinds().at(kinds->currentRow()).className); });
    connect(kinds, &QListWidget::itemDoubleClicked, open, &QPushButton::click);
    connect(close, &QPushButton::clicked, this, &Form::Close);
  }
};
const FormClass<TFrmSupDocListing> kClass("TFrmSupDocListing");

const bool kAreRegistered = [] {
  for (const DocumentKind& kind : DocumentKinds()) {
    EntrySpec spec{.caption = kind.Caption(), .table = kind.table, .owner = {.isShown = false}};
    for (const auto& [column, title, value] : kind.grid)
      spec.grid.push_back(
          {.column = column, .title = title, .value = value, .isReadOnly = !kind.flags.contains(column)});
    RegisterForm(kind.className, [spec, &kind] { return std::make_unique<TfrmSupportingDoc>(spec, kind); });
  }
  return true;
}();

}  // namespace
