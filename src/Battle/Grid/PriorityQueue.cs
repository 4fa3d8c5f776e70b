namespace Qingshi.Battle;

/// <summary>Gives back the item of the lowest priority, and of equal ones the earliest. Meant for short queues.</summary>
public sealed class PriorityQueue<T>
{
    readonly List<(T Item, int Priority)> elements = [];

    public int Count => elements.Count;

    public void Enqueue(T item, int priority) => elements.Add((item, priority));

    public T Dequeue()
    {
        int best = 0;
        for (int i = 1; i < elements.Count; i++)
            if (elements[i].Priority < elements[best].Priority)
                best = i;
        var item = elements[best].Item;
        elements.RemoveAt(best);
        return item;
    }

    public void Clear() => elements.Clear();
}
