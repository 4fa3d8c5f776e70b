/*
 * Numbers the activities from 1, which leaves 0 free for ActivityModule.Any; 12 is not used.
 */
namespace Qingshi.Client.Activities;

/// <summary>The activities that the server configures.</summary>
public enum ActivityType
{
    ChaoZhiGouMai = 1, ChengZhangJiJin, ChongZhiFuDai, DengJiJiangLi, JingJiChangPaiMing, JinZhuTeQuanLiBao, KaiFuLeiChong,
    LeiJiXiaoFei, MeiRiChongZhi, ZhanLiJiangLi, ZhaoMuXianShi, CangBaoGe = 13,
}
