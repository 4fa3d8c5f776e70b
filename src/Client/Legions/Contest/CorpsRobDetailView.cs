using static Qingshi.Client.Legions.Tent;

namespace Qingshi.Client.Legions;

public sealed class CorpsRobDetailView : CorpsRobDetailViewBase
{
    RowPool<SignupDetailView> _rows = null!;

    public override void OnCreate()
    {
        _rows = new(item);
        close_btn.Closes(UIID.CorpsRobDetail);
    }

    public override void Redraw()
    {
        if (Corps.corpsRobSignup is not [var defence, var attack, ..]) return;
        attacker.Show(attack.ensign, attack.nickname, $"攻方　{attack.num}人報名");
        defender.Show(defence.ensign, defence.nickname, $"守方　{defence.num}人報名");
        _rows.Show(Enumerable.Range(0, Math.Max(attack.num, defence.num)),
            (row, i) => row.SetHead(attack.players.ElementAtOrDefault(i), defence.players.ElementAtOrDefault(i)));
        none_txt.Node.Active = !_rows.Rows.Any();
    }
}

/// <summary>An attacker and a defender who have signed up. Either may be missing.</summary>
public sealed class SignupDetailView : SignupDetailViewBase
{
    public void SetHead(CorpsRobSignup.SignupPlayer? attacker, CorpsRobSignup.SignupPlayer? defender)
    {
        pair.Show(Side(attacker), Side(defender));
        vs_obj.Active = attacker != null && defender != null;

        static (int, int, string) Side(CorpsRobSignup.SignupPlayer? who) => who == null ? (0, 0, "") : (who.face, who.frame, who.name);
    }
}
