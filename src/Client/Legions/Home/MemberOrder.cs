namespace Qingshi.Client.Legions;

public enum CorpsSortType { None, Job, PlayerLv, Donate, Vigour, LastOl }

/// <summary>The order of the member list: by one key, and among equals by the others.</summary>
public sealed record MemberOrder(CorpsSortType LastSortType = CorpsSortType.LastOl, bool isDescend = true) : IComparer<Member>
{
    /// <summary>The same key again turns the order around.</summary>
    public MemberOrder By(CorpsSortType key) => new(key, key == LastSortType ? !isDescend : isDescend);

    public int Compare(Member? one, Member? other) => Enum.GetValues<CorpsSortType>().Skip(1).Prepend(LastSortType)
        .Select(key => Compare(key, one!, other!)).FirstOrDefault(order => order != 0);

    int Compare(CorpsSortType key, Member one, Member other)
    {
        int order = Value(key, other).CompareTo(Value(key, one));
        if (order == 0) return other.Job.CompareTo(one.Job);
        return isDescend || key == CorpsSortType.LastOl ? order : -order;
    }

    static long Value(CorpsSortType key, Member member) => key switch
    {
        CorpsSortType.Job => member.Job,
        CorpsSortType.PlayerLv => member.PlayerLv,
        CorpsSortType.Donate => member.Contribute,
        CorpsSortType.Vigour => member.Activity,
        _ => member.OutLine == 0 ? long.MaxValue : member.OutLine,
    };
}
