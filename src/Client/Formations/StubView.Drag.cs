using System.Numerics;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Formations;

// Dragging a hero from the list or from a place, and dropping him.
partial class StubView
{
    /// <summary>Who is dragged, from which place (0: the list), and over which place he hangs.</summary>
    int _dragHero, _dragPos, _selectNode;

    Node? _stubShowHero;

    bool _isDraging => _dragHero != 0;

    /// <summary>Whether a hero of the list may be lifted out of it.</summary>
    internal bool CanLift(HeroData hero) => !IsPlaced(hero) && !IsGuarding(hero) && !Role.HasFallen(stubType, hero.HeroId);

    // A fallen hero may leave the board, or nobody could take his place but by dropping on him.
    internal void _startDrag(int hero, int place)
    {
        if (hero == 0) return;
        (_dragHero, _dragPos, _selectNode) = (hero, place, place);
        foreach (var node in _stubPosDic.Values) node.IsTarget = true;
        if (place != 0) _setStubHero(place, 0);
        _setShowHero(hero);
    }

    internal void _onDrag(Pointer pointer) => StubDrag_bb.Node.Box.LocalPoint = pointer.In(StubDrag_bb.Node.Parent!) + new Vector2(0, 90);

    internal void _endDrag()
    {
        var (hero, from, to) = (_dragHero, _dragPos, _selectNode);
        StopDragging();
        if (hero == 0) return;
        if (to == 0) DropBeside(from);
        else if (!IsOpen(to))
        {
            CanvasView.Instance.AddNotice(ErrorConst.當前陣位沒有開啟);
            if (from != 0) _stubChange(from, from);
        }
        else if (from != 0) _stubChange(from, to);
        else _stubOn(hero, to, ignoreDeputy: false, shouldUpdateHeadList: true);
    }

    void DropBeside(int from)
    {
        if (from == 0) return;
        if (StubData.Count > 1)
        {
            _stubOff(from, shouldUpdateHeadList: true);
            return;
        }
        _stubChange(from, from);
        CanvasView.Instance.AddNotice(ErrorConst.最小武將上陣數量提示);
    }

    void StopDragging()
    {
        _dragHero = _dragPos = _selectNode = 0;
        _setShowHero(0);
        foreach (var node in _stubPosDic.Values) node.IsTarget = false;
        UpdateStubNode();
    }

    void Hover(int place, bool isOver)
    {
        NodeAt(place).ShowLoeketPress(isOver && !_isDraging);
        if (!_isDraging) return;
        if (isOver) _selectNode = place;
        else if (_selectNode == place) _selectNode = 0;
        ShowState(place);
    }

    /// <summary>The figure under the pointer; 0 for none.</summary>
    void _setShowHero(int hero)
    {
        if (_stubShowHero.Exists()) _stubShowHero.DestroyNow();
        _stubShowHero = MakeFigure(hero);
        StubDrag_bb.Node.Active = _stubShowHero != null;
        if (_stubShowHero == null) return;
        StubDrag_bb.OrthoSize = StubDrag_bb.Node.Box.Height / 2 / FigureUnit;
        StubDrag_bb.Stand(_stubShowHero, new(0, -1.3f, 10));
    }
}
