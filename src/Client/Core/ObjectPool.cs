namespace Qingshi.Client.Core;

/// <summary>Keeps released objects for the next use.</summary>
public sealed class ObjectPool<T>(Action<T>? onGet = null, Action<T>? onRelease = null) where T : class, new()
{
    readonly Stack<T> m_Stack = new();

    public int countAll { get; private set; }
    public int countInactive => m_Stack.Count;
    public int countActive => countAll - countInactive;

    public T Get()
    {
        if (!m_Stack.TryPop(out var item))
        {
            item = new T();
            countAll++;
        }
        onGet?.Invoke(item);
        return item;
    }

    public void Release(T item)
    {
        if (m_Stack.TryPeek(out var top) && ReferenceEquals(top, item))
        {
            Log.Error("Internal error. Trying to destroy object that is already released to pool.");
            return;
        }
        onRelease?.Invoke(item);
        m_Stack.Push(item);
    }
}
