using Silk.NET.OpenGL;

namespace Qingshi.Engine.Rendering;

/// <summary>Keeps meshes on the graphics card while they are drawn; when they take too much room, the longest unused go.</summary>
sealed class ModelStore(GL gl)
{
    const long Room = 16_000_000; // bytes; a model keeps its mesh alive, which takes as much again
    const int Recent = 300; // lookups after which a model may go: more than one frame has

    readonly Dictionary<Mesh, Entry> _models = [];
    long _now, _taken;

    public Model this[Mesh mesh]
    {
        get
        {
            _now++;
            if (!_models.TryGetValue(mesh, out var found))
            {
                if (_taken > Room) MakeRoom();
                _models[mesh] = found = new(new(gl, mesh));
                _taken += SizeOf(mesh);
            }
            found.Used = _now;
            return found.Model;
        }
    }

    void MakeRoom()
    {
        foreach (var (mesh, entry) in _models.OrderBy(entry => entry.Value.Used).ToArray())
        {
            if (_taken < Room / 2 || _now - entry.Used < Recent) return;
            entry.Model.Dispose();
            _models.Remove(mesh);
            _taken -= SizeOf(mesh);
        }
    }

    static long SizeOf(Mesh mesh) => mesh.Vertices.Length * (long)Vertex.Size + mesh.Corners.Length * sizeof(uint);

    sealed class Entry(Model model)
    {
        public Model Model => model;
        public long Used;
    }
}
