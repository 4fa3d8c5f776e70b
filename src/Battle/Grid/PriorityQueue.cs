namespace Qingshi.Battle;

/// <summary>Gives back the item of the lowest priority, and of equal ones the earliest. Meant for short queues.</summary>
public sealed class PriorityQueue<T>
{
    readonly List<(T Item, int Priority)> _elements = [];

    public int Count => _elements.Count;

    public void Enqueue(T item, int priority) => _elements.Add((item, priority));

    public T Dequeue()
    {
        int best = 0;
        for (int i = 1; i < _elements.Count; i++)
            if (_elements[i].Priority < _elements[best].Priority) best = i;
        var item = _elements[best].Item;
        _elements.RemoveAt(best);
        return item;
    }

    public void Clear() => _elements.Clear();
}
