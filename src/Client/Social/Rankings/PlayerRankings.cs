using Qingshi.Protocol;

namespace Qingshi.Client.Social;

/// <summary>A row of any ranking.</summary>
public sealed class PlayerRankings : PlayerRankingsBase
{
    const int FirstMedal = 20826, Medals = 3;

    public Action? Clicked { set => Node.GetOrAdd<Button>().Clicked = value; }

    public void SetPlayerInfo(rank_item info, bool isWar)
    {
        bool hasMedal = info.RankId is >= 1 and <= Medals;
        (ranking_img.Node.Active, ranking_txt.Text) = (hasMedal, hasMedal ? "" : $"{info.RankId}");
        if (hasMedal) ranking_img.Show(FirstMedal + info.RankId - 1);
        camp_img.ShowCamp(info.Country, RankingsMgr.FirstEmblem);
        head.Show(info.HeadId, info.FrameId);
        (name_txt.Text, level_txt.Text) = (info.Name, $"{info.Lv}");
        (fighting_txt.Text, heronum_txt.Text) = isWar ? (Util.Amount(info.Num), "") : (Util.Amount(info.Power), $"{info.Num}");
    }

    /// <summary>The last column names the server.</summary>
    public void SetCrossPlayerInfo(caRankItem carankitem)
    {
        SetPlayerInfo(new()
        {
            RankId = (int)carankitem.RankId, Country = (int)carankitem.Country, HeadId = (int)carankitem.FaceId,
            FrameId = (int)carankitem.FrameId, Name = carankitem.Name, Lv = (int)carankitem.Lv, Power = (int)carankitem.Power,
        }, isWar: false);
        heronum_txt.Text = carankitem.Gname;
    }
}
