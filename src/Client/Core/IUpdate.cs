namespace Qingshi.Client.Core;

/// <summary>Something that <see cref="ProcessCtrl"/> calls once a frame.</summary>
public interface IUpdate
{
    void Update();
}
