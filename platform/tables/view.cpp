/*
 * Shows the rows of one table through a cursor and lets the current one be changed. AllRows turns
 * the restriction, the year of the index tag and the master's values into one index lookup, and
 * Reload brings its result into the view. Edit and Insert enter a changing state, sets in the held
 * row are noted in changed_, and Post, Cancel or Delete leave that state again. Steps that choose
 * other rows first call LeaveRow, which posts what was set and can refuse. The version noted with
 * the rows tells whether they must be read anew.
 */
#include "platform/tables/view.h"

#include "platform/fail.h"
#include "platform/tables/database.h"
#include "platform/tables/table_file.h"

View::View(std::shared_ptr<Database> database, const QString& table) : database_(std::move(database)), table_(table) {}

View::~View() {
  // A change still open is lost here, not posted. file_ is there whenever a lock is held, as Close
  // cancels before it lets go of the file.
  if (locked_ != kNone) file_->UnlockRecord(locked_);
}

ColumnList View::TheColumns() const { return file_ ? file_->TheColumns() : database_->ColumnsOf(table_); }

void View::Open() {
  if (IsOpen()) return;
  file_ = database_->File(table_);
  file_->LookAnew();
  Reload();
}

void View::Close() {
  if (!IsOpen()) return;
  Cancel();
  file_.reset();
  Reload();
}

void View::SetIndex(const QString& tag) {
  if (!LeaveRow()) return;
  const IndexTag found = tag.isEmpty() ? IndexTag() : Database::Tag(table_, tag);
  const int row = IsOpen() ? CurrentRow() : kNone;
  order_ = found.columns;
  yearCode_ = found.yearCode;
  Reload(row);
}

void View::Restrict(std::vector<std::pair<QString, Value>> values) {
  if (!LeaveRow()) return;
  restriction_ = std::move(values);
  Reload();
}

void View::SetMaster(RowSet* master, const QStringList& columns) {
  if (!LeaveRow()) return;
  if (master_) master_->disconnect(this);
  master_ = master;
  masterColumns_ = columns;
  // master_ turns null when the master is destroyed. This flag stays, so the view then reads as
  // one without rows and doesn't show the whole table.
  hasMaster_ = master;
  if (master) connect(master, &RowSet::CurrentChanged, this, &View::FollowMaster);
  if (auto* view = qobject_cast<View*>(master)) {
    connect(view, &View::ColumnChanged, this, [this](const QString& column) {
      if (masterColumns_.contains(column, Qt::CaseInsensitive)) FollowMaster();
    });
  }
  Reload();
}

void View::FollowMaster() {
  const auto* master = qobject_cast<View*>(master_);
  // The master emits CurrentChanged when its row goes into edit, too. With the same key the rows
  // stay right, and returning before LeaveRow keeps a change in this view from being posted.
  if (master && master->state_ == State::Edit && MasterKey() == masterKey_) return;
  if (!IsOpen() || !LeaveRow()) return;
  if (MasterKey() != masterKey_) Reload();
}

std::vector<Value> View::MasterKey() const {
  std::vector<Value> key;
  if (!master_ || !master_->HasRows()) return key;
  for (const QString& column : masterColumns_) key.push_back(master_->Get(column));
  return key;
}

void View::SetReadOnly(bool readOnly) { isReadOnly_ = readOnly; }

View::Values View::Common() const {
  Values common = restriction_;
  if (!yearCode_.isEmpty()) common.push_back({u"YEAR"_s, yearCode_});
  const std::vector<Value> key = MasterKey();
  for (size_t i = 0; i < key.size(); ++i) common.push_back({masterColumns_[int(i)], key[i]});
  return common;
}

std::vector<int> View::AllRows() const {
  // Noted before any return, for FollowMaster compares with the key these rows were read by.
  masterKey_ = MasterKey();
  if (!IsOpen()) return {};
  file_->StayFresh();
  version_ = file_->Version();
  edition_ = file_->Edition();
  if (hasMaster_ && masterKey_.empty()) return {};
  QStringList parts;
  std::vector<Value> values;
  bool isPossible = true;
  const Values common = Common();
  const auto add = [&](auto isWanted) {
    for (const auto& [name, value] : common) {
      const QString column = name.toUpper();
      const auto same = parts.indexOf(column);
      // A column named twice must have the same value both times: a restriction to one YEAR under
      // a tag of another leaves no rows. The comparison includes the kind, so the text "4" and the
      // number 4 differ.
      if (same >= 0) {
        isPossible = isPossible && values[same] == value;
      } else if (isWanted(column)) {
        parts.push_back(column);
        values.push_back(value);
      }
    }
  };
  // In one order, so that all views of a client's year share an index.
  add([](const QString& column) { return column == u"REF_NO"; });
  add([](const QString& column) { return column == u"YEAR"; });
  add([](const QString&) { return true; });
  if (!isPossible) return {};
  // These columns get no value, so they only sort. They must come after the fixed ones, because
  // the places in values match those in parts.
  for (const QString& column : order_) {
    if (!parts.contains(column, Qt::CaseInsensitive)) parts.push_back(column.toUpper());
  }
  rowsDependOn_ = parts;
  return file_->IndexOn(parts).Find(values);
}

Row View::ReadRow(int row) const { return file_->Read(row); }

Row View::ReadCurrent(int row) const {
  file_->StayFresh();
  return file_->Read(row);
}

void View::LookAnew() {
  if (!IsOpen()) return;
  file_->StayFresh();
  if (file_->Version() != version_ || IsHeldOutdated()) Reload(CurrentRow());
}

bool View::AreRowsGone() const { return file_ && file_->Edition() != edition_; }
int View::Origin() const { return file_ ? file_->Origin() : 0; }

void View::Refresh() {
  if (!IsOpen() || !LeaveRow()) return;
  const int row = CurrentRow();
  file_ = database_->File(table_);
  file_->LookAnew();
  Reload(row);
}

bool View::Find(const std::vector<Value>& key, bool exactly) {
  if (order_.isEmpty()) Fail(u"The table %1 has no order to find a key by."_s.arg(table_));
  if (!IsOpen() || !LeaveRow()) return false;
  LookAnew();
  const KeyIndex order(file_->TheColumns(), order_);
  if (exactly && !order.CanHold(key)) return false;
  const std::string wanted = order.KeyOf(key);
  const auto keyOf = [&](int row) { return order.KeyOf(file_->Bytes(row)); };
  const std::vector<int>& rows = Rows();
  // The rows are sorted by this key, as the columns that AllRows puts before order_ are the same
  // in all of them. So halving finds the place, reading about 10 of 1000 rows.
  const auto found = std::partition_point(rows.begin(), rows.end(), [&](int row) { return keyOf(row) < wanted; });
  if (found == rows.end()) {
    if (!exactly) Last();
    return false;
  }
  // A key may name only the first columns of the order; a row matches when its own key begins with
  // it.
  if (exactly && !keyOf(*found).starts_with(wanted)) return false;
  GoTo(int(found - rows.begin()));
  return true;
}

bool View::FindKey(const std::vector<Value>& key) { return Find(key, true); }
bool View::FindNearest(const std::vector<Value>& key) { return Find(key, false); }

int View::Record() const { return state_ == State::Insert ? 0 : std::max(0, CurrentRow()); }

bool View::GoToRecord(int record) {
  if (!LeaveRow()) return false;
  const auto found = std::find(Rows().begin(), Rows().end(), record);
  if (found == Rows().end()) return false;
  GoTo(int(found - Rows().begin()));
  return true;
}

void View::CheckChangeable() const {
  if (!IsOpen()) Fail(u"The table %1 is closed."_s.arg(table_));
  if (Database::IsReadOnly(table_)) Fail(kReadOnlySession);
  if (isReadOnly_) Fail(u"The table %1 can only be read here."_s.arg(table_));
}

void View::Enter(State state, Row row) {
  state_ = state;
  changed_.clear();
  posted_ = 0;
  Hold(std::move(row));
  Held().SetOwner(this);
  emit StateChanged();
  emit CurrentChanged();
}

void View::Leave() {
  if (locked_ != kNone) file_->UnlockRecord(std::exchange(locked_, kNone));
  state_ = State::Browse;
}

// Only RowReplaced ends the change and shows what is on file now. After any other error the view
// is still in edit, with its lock.
void View::OnFile(const std::function<void()>& change) {
  try {
    change();
  } catch (const RowReplaced&) {
    const bool wasEditing = IsChanging();
    Leave();
    Reload(CurrentRow());
    if (wasEditing) emit StateChanged();
    throw;
  }
}

void View::Edit() {
  if (IsChanging()) return;
  CheckChangeable();
  if (!HasRows() && !IsHeldOutdated()) return Insert();
  const int record = CurrentRow();
  try {
    file_->LockRecord(record, {HeldOrigin() ? &Held() : nullptr, HeldOrigin()});
  } catch (...) {
    LookAnew();
    throw;
  }
  locked_ = record;
  // Read after locking, so that no other workstation can change the row between the reading and
  // the edit. Post and Delete hand this copy to the file as the row they expect there.
  original_ = file_->Read(record);
  Enter(State::Edit, original_);
  if (AfterEdit) AfterEdit();
}

QString View::EditedBy() const { return HasRows() ? file_->HolderOf(CurrentRow()) : QString(); }

void View::Insert() {
  if (!LeaveRow()) return;
  CheckChangeable();
  Row row(file_->TheColumns());
  for (const auto& [column, value] : Common()) {
    // Cut to fit, the row would be somebody else's.
    if (!KeyIndex(file_->TheColumns(), {column}).CanHold({&value, 1})) {
      Fail(u"%1 can't be the %2 of a row of %3."_s.arg(value.Text(), column, table_));
    }
    row.Set(column, value);
  }
  Enter(State::Insert, std::move(row));
  if (AfterInsert) AfterInsert();
}

bool View::Post() {
  if (!IsChanging()) return true;
  emit Posting();
  if (BeforePost && !BeforePost()) return false;
  int record = locked_;
  bool isInPlace = false;
  if (state_ == State::Edit) {
    OnFile([&] { file_->Change(record, Held(), {changed_.begin(), changed_.end()}, {&original_, HeldOrigin()}); });
    // Leaves room for the view's own change: from version 7 to 8 it was alone, while 9 means that
    // others wrote too and the rows must be read again.
    const bool isAlone = file_->Version() <= version_ + 1;
    // Most changes leave the order and the filter alone; then a loop over many rows need not read them all again.
    isInPlace = isAlone && Passes(Held()) && std::none_of(changed_.begin(), changed_.end(), [this](int place) {
                  const QString& name = (*file_->TheColumns())[place].name;
                  // Containing the name is enough: NO is found in REF_NO too, which only costs a
                  // needless reload.
                  return std::any_of(rowsDependOn_.begin(), rowsDependOn_.end(),
                                     [&](const QString& part) { return part.contains(name); });
                });
  } else {
    record = posted_ = file_->Append(Held());
  }
  Leave();
  if (isInPlace) {
    // Otherwise LookAnew would take the view's own write for somebody else's and read all rows
    // again.
    version_ = file_->Version();
    Hold(file_->Read(record));
    emit CurrentChanged();
  } else {
    Reload(record);
  }
  emit StateChanged();
  if (AfterPost) AfterPost();
  return true;
}

void View::Cancel() {
  if (!IsChanging()) return;
  Leave();
  GoTo(Position());
  emit StateChanged();
}

void View::Delete() {
  if (state_ == State::Insert) return Cancel();
  CheckChangeable();
  if (!HasRows() && !IsHeldOutdated()) Fail(u"There is no row to delete."_s);
  if (BeforeDelete) BeforeDelete();
  const int record = CurrentRow();
  // During an edit the held row has new values, so the row as it was read is passed instead.
  OnFile([&] { file_->Delete(record, {IsChanging() ? &original_ : HeldOrigin() ? &Held() : nullptr, HeldOrigin()}); });
  const bool wasEditing = IsChanging();
  Leave();
  Reload(record);
  if (wasEditing) emit StateChanged();
}

View::Change View::TheChange() const {
  const Row& values = Current();
  return {state_, Record(), original_, values, HeldOrigin(), changed_};
}

void View::Resume(const Change& change) {
  if (!IsChanging()) {
    Refresh();
    // A new row has record 0; when it was saved since, posted_ tells where it went.
    const bool isOnFile = GoToRecord(change.record ? change.record : posted_);
    if (change.state == State::Browse) return;
    if (change.state == State::Edit) Hold(change.original, change.origin);  // Edit refuses another row in its place
    // The change goes on; it doesn't begin a second time.
    const QScopedValueRollback<std::function<void()>> afterInsert(AfterInsert, nullptr), afterEdit(AfterEdit, nullptr);
    // A new row that was saved meanwhile is edited where it is, not inserted a second time.
    isOnFile || IsHeldOutdated() ? Edit() : Insert();
  }
  for (int i = 0; i < change.values.TheColumns()->Count(); ++i) {
    // A column set since, but not in the change, goes back to the value the change has for it. One
    // untouched in both keeps what is on file.
    const bool wasSet = IsNew() || changed_.contains(i) || change.columns.contains(i);
    if (wasSet && !(Current().Get(i) == change.values.Get(i))) Buffer().Set(i, change.values.Get(i));
  }
}

bool View::LeaveRow() {
  if (!IsChanging()) return true;
  emit Posting();
  // Looked at after Posting, as a control may set its column only then. A row in which nothing was
  // set is not written, a new one included.
  if (!changed_.empty()) return Post();
  Cancel();
  return true;
}

Row& View::Buffer() {
  Held().SetOwner(this);
  return Held();
}

void View::BeforeSet() {
  if (!IsChanging()) Fail(u"The row of %1 is not being changed."_s.arg(table_));
}

void View::AfterSet(int place) {
  changed_.insert(place);
  emit ColumnChanged((*Held().TheColumns())[place].name);
}
