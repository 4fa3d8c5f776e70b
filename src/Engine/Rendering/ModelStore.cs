using Qingshi.Engine.Models;
using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>Keeps meshes on the graphics card while they are drawn, and drops those that were not for a while.</summary>
sealed class ModelStore(GL gl)
{
    const int Full = 150, Idle = 2000; // models; lookups without use

    readonly Dictionary<Mesh, Entry> models = [];
    long now;

    public Model this[Mesh mesh]
    {
        get
        {
            now++;
            if (!models.TryGetValue(mesh, out var found))
            {
                if (models.Count >= Full) DropIdle();
                models[mesh] = found = new(new(gl, mesh));
            }
            found.Used = now;
            return found.Model;
        }
    }

    void DropIdle()
    {
        foreach (var (mesh, entry) in models.ToArray())
        {
            if (now - entry.Used < Idle) continue;
            entry.Model.Dispose();
            models.Remove(mesh);
        }
    }

    sealed class Entry(Model model)
    {
        public Model Model => model;
        public long Used;
    }
}
