using System.Numerics;
using Qingshi.Client.Campaign;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.War;

/// <summary>The armies on the roads, and the player's head over his own.</summary>
partial class WarView
{
    const float HeadOffset = 100, PathHeadOffset = 200;

    /// <summary>Seconds by which the server may see an arrival later than the map.</summary>
    const int Lag = 3;

    readonly List<TeamViewData> teamBuffer = [];
    readonly Dictionary<uint, long> _arrivals = [];
    (long Left, bool IsDown) lastCd = (-1, false);
    (int City, long Until) _arrival;

    public IEnumerable<uint> Marching => teamBuffer.Where(team => team.isUsing).Select(team => team.Uid);

    public void OnAddWarTeam(Msg.WarTeamState state)
    {
        var (start, to, time) = (Tables.GetWarCityByID((int)state.StartCity), (int)state.ArriveCity, (long)state.Time);
        if (start == null || Array.IndexOf(start.city, to) is not (>= 0 and var road))
        {
            Log.Error($"WarView.OnAddWarTeam failed, find path from {state.StartCity} to {to} fail");
            return;
        }
        bool isOwn = state.Uid == Me.RoleId;
        float pro = 1 - (float)(time - TimeMgr.GetUtcServerTime()) / WarRules.MarchSeconds;
        bool departs = CreateTeam(state.Uid, (int)state.Camp, start.paths[road], pro, isOwn ? setHeadPos : null, isOwn ? Arrive : null);
        _arrivals[state.Uid] = time;
        if (!isOwn) return;
        if (departs && !Pan.Shows(city_head_rect.Box.Position)) MoveToSelf(); // the order was given at a city far off
        Me.SetRoleCd(RoleCD.WarPath, time);
        War.ToCity = to;
    }

    public void StopTeam(uint uid) => teamBuffer.Find(team => team.isUsing && team.Uid == uid)?.Stop();

    /// <summary>Nobody arrives by this: the server's next state says where the teams are.</summary>
    public void StopAllTeam()
    {
        foreach (var team in teamBuffer) team.TeamRect.DestroyNow();
        teamBuffer.Clear();
        _arrivals.Clear();
    }

    /// <summary>A round begins and ends with everybody at home.</summary>
    public void OnWarOpen(bool open)
    {
        StopAllTeam();
        Me.SetRoleCd(RoleCD.WarPath, 0);
    }

    public void setHeadPos(int cityId)
    {
        if (Tables.GetWarCityByID(cityId) is { } row) city_head_rect.Box.Position = new(row.x, row.y + HeadOffset);
    }

    /// <summary>False when the team is on this road already.</summary>
    bool CreateTeam(uint uid, int camp, int pathId, float pro, OnMoveUpdate? onMove, OnSelfMoveOver? onOver)
    {
        // A marker that is still on its last steps gives way to the team's next march.
        if (teamBuffer.Find(team => team.isUsing && team.Uid == uid) is { } known)
        {
            if (known.PathId == pathId) return false;
            known.Stop();
        }
        if (teamBuffer.FindLast(team => !team.isUsing) is not { } marker) teamBuffer.Add(marker = new(teamGo.Copy().Node));
        marker.Uid = uid;
        marker.Start(camp, pathId, WarRules.MarchSeconds, pro, onMove, onOver);
        onMove?.Invoke(marker.TeamRect.Box.Position);
        return true;
    }

    void setHeadPos(Vector2 place) => city_head_rect.Box.Position = place + new Vector2(0, PathHeadOffset);

    void Arrive()
    {
        // Long after its time, the server has said where the team is, and that may be elsewhere by now.
        long until = Math.Min(_arrivals[Me.RoleId], TimeMgr.GetUtcServerTime()) + Lag;
        if (War.Open && until >= TimeMgr.GetUtcServerTime()) (War.CurCity, _arrival) = (War.ToCity, (War.ToCity, until));
        setHeadPos(War.Open ? War.CurCity : Tables.GetCenterCity(Me.Camp));
        WatchOwnBattle();
    }

    /// <summary>Opens the battle that the team has just walked into, or has just begun.</summary>
    public void WatchOwnBattle()
    {
        if (!WarModule.IsAtMap || !War.Burns(_arrival.City) || _arrival.Until < TimeMgr.GetUtcServerTime()) return;
        _arrival = default;
        WarFightCtrl.Open(War.CurCity);
    }

    /// <summary>Markers move by the frames; after slow or lost ones, the server's clock ends their march.</summary>
    void StepTeams()
    {
        long now = TimeMgr.GetUtcServerTime();
        for (int i = 0; i < teamBuffer.Count; i++)
        {
            if (_arrivals.GetValueOrDefault(teamBuffer[i].Uid) < now) teamBuffer[i].Stop();
            else teamBuffer[i].Update();
        }
        ShowCountdown();
    }

    void ShowCountdown()
    {
        bool isDown = Me.GetRoleCdLeft(RoleCD.WarRevive) > 0;
        _setHeadInfo(Me.GetRoleCd(isDown ? RoleCD.WarRevive : RoleCD.WarPath), isDown);
    }

    /// <param name="cityOrPath">True while the team waits to be revived, false while it marches.</param>
    void _setHeadInfo(long endTime, bool cityOrPath)
    {
        long left = Math.Max(0, endTime - TimeMgr.GetUtcServerTime());
        if (lastCd == (left, cityOrPath)) return;
        lastCd = (left, cityOrPath);
        (head_time_left_obj.Active, speed_btn.Node.Active) = (left > 0, left > 0 && !cityOrPath);
        revive_btn.Node.Active = team_die_obj.Active = cityOrPath;
        (head_time_left_txt.Text, team_die_txt.Text) = (TimeMgr.Seconds2String(left), $"{left}");
    }
}
