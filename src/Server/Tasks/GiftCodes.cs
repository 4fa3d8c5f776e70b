using Qingshi.Protocol;
using Qingshi.Server.Core;

namespace Qingshi.Server.Tasks;

/// <summary>Each code of the sheet pays once for each player. Who guesses has to wait.</summary>
sealed class GiftCodes(ServerOptions options) : Feature
{
    [Kept("gift-codes")]
    sealed class State
    {
        public HashSet<int> Used { get; set; } = [];
    }

    readonly Allowance<uint> _guesses = new(atOnce: 5, TimeSpan.FromMinutes(1), options.Clock);

    protected internal override void Register(Requests requests) => requests.On<acticeCodeStr>(MsgId.CCMD_EXCHANGECODE_APPLY, Exchange);

    void Exchange(Call call, acticeCodeStr request)
    {
        var player = call.Player;
        Refusal.Unless(_guesses.Take(player.Id), "試得太多次了，請過一分鐘再來。");
        var gift = call.World.Tables.GetGiftCode(request.Code) ?? throw new Refusal("沒有這個禮包碼，請再核對一次。");
        _guesses.GiveBack(player.Id);
        Refusal.Unless(player.Part<State>().Used.Add(gift.ID), "這個禮包碼已經兌換過了。");
        player.Reward(gift.award);
    }
}
