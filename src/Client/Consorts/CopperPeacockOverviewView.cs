using Qingshi.Tables;

namespace Qingshi.Client.Consorts;

public sealed class CopperPeacockOverviewView : CopperPeacockOverviewViewBase
{
    RowPool<PeacockProperty> _lines = null!;
    PeacockData? _consort;

    public override void OnCreate()
    {
        _lines = new(property);
        close_btn.Closes(UIID.CopperPeacockOverview);
        preview_tog.Changed = Show;
    }

    public void Init(PeacockData? consort)
    {
        _consort = consort;
        preview_tog.SetSilently(true);
        Show(one: true);
    }

    void Show(bool one)
    {
        var consorts = CopperPeacockMgr.Instance;
        (previewobj.Active, overviewobj.Active) = (one && _consort != null, !one);
        if (_consort != null) ShowHead(_consort);
        stub_cnt_txt.Text = $"{consorts.Unlocked.Count()}";
        _lines.Show(one ? _consort?.NowPeacockattr ?? [] : consorts.SumUpAttr(), (line, bonus) => line.Show(bonus.Key, bonus.Value));
    }

    void ShowHead(PeacockData consort)
    {
        var row = consort.GetJsonData();
        levelico.Get<Surface>()!.Traits = new() { Rarity = (Rarity)consort.PeacockRarity };
        enemy_img.Show(row.head);
        (name_txt.Text, Level_txt.Text) = (row.name, $"{consort.Cultivate}級");
    }
}

public sealed class PeacockProperty : PeacockPropertyBase
{
    public void Show(Attr attribute, float value) => (kind_txt.Text, value_txt.Text) = (AttrUtil.GetAttribute(attribute), $"+{value}");
}
