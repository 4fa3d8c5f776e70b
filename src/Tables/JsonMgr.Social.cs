/*
 * Finds tidings by deed, not ID: the first exact match, else null.
 */
namespace Qingshi.Tables;

partial class JsonMgr
{
    readonly Lazy<Table<Tidings>> _tidings = new(() => new(texts, "Tidings", r => r.ID));
    public Tidings? GetTidings(string deed) => Array.Find(_tidings.Value.Rows, r => r.deed == deed);
}
