using Qingshi.Tables;

namespace Qingshi.Client.Consorts;

/// <summary>A consort's head, name and level, or what she still waits for.</summary>
public sealed class NameplateView : NameplateViewBase
{
    const int ResetQuestion = 44;

    public void Show(PeacockData consort, bool chosen, Action clicked)
    {
        var row = consort.GetJsonData();
        enemy.Show(row.head);
        enemy.Grey = !consort.isUnlock;
        levelico.Get<Surface>()!.Traits = new() { Rarity = (Rarity)consort.PeacockRarity };
        (name_txt.Text, level_txt.Text) = (row.name, consort.isUnlock ? consort.Grade : row.condition_desc);
        (Checkmark.Active, lock_obj.Active) = (chosen, !consort.isUnlock);
        Node.Get<Button>()!.Clicked = clicked;
        remodeling.Node.Active = consort.isUnlock && consort.Cultivate > 0;
        remodeling.Clicked = () => AskToReset(consort);
    }

    static void AskToReset(PeacockData consort)
    {
        string price = $"{JsonMgr.GetSingleton().Number(ConsortRules.ResetPrice)}";
        TipCtrl.Ask(ResetQuestion, () => ConsortModule.GetSiongleton().Reset(consort), null, price);
    }
}
