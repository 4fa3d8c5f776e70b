using Qingshi.Engine.Models;
using static Qingshi.Engine.Models.Space;

namespace Qingshi.Engine.Figures;

/// <summary>One figure in a scene. Its body is built on another thread, from the moment in which the figure is made.</summary>
public sealed class Figure(FigureSpec spec, Detail detail)
{
    readonly Task<FigureBody> _body = FigureBodies.Get(spec, detail);
    Skeleton? _skeleton;

    public FigureSpec Spec => spec;

    public Detail Detail => detail;

    /// <summary>White light that is added for the moment of a blow, 0 … 1; in crowds only.</summary>
    public float Flash { get; set; }

    /// <summary>Where it stands on the ground.</summary>
    public Vector3 Place { get; private set; }

    /// <summary>The size at which it stands there; 1 = as its table says.</summary>
    public float Size { get; private set; } = 1;

    /// <summary>The corners of the box that holds it in the world.</summary>
    internal (Vector3 Low, Vector3 High) Covers { get; set; }

    internal Mesh Mesh => _body.Result.Mesh;

    internal Placed Placed => new(Mesh, Skeleton.Joints);

    internal Rig Rig => _body.Result.Rig;

    Skeleton Skeleton => _skeleton ??= new(Rig);

    /// <param name="yaw">0 = looks at the viewer, 90 = to the right.</param>
    public Figure Take(in Pose pose, double x = 0, double z = 0, double yaw = 0, double size = 1)
    {
        Take(pose, Scale(size) * Turn(0, yaw) * Move(x, 0, z));
        return this;
    }

    /// <param name="place">From the figure's own space into the world.</param>
    public void Take(in Pose pose, in Matrix4x4 place)
    {
        Place = place.Translation;
        Size = new Vector3(place.M21, place.M22, place.M23).Length();
        Skeleton.Take(pose, Scale(spec.Height) * place);
        var reach = new Vector3(3 * Size); // with any weapon in any pose; whoever looks closer may narrow it down
        Covers = (Place - reach with { Y = Size }, Place + reach with { Y = 4.5f * Size });
    }
}

/// <summary>A mesh, and where its joints are.</summary>
readonly record struct Placed(Mesh Mesh, ReadOnlyMemory<Matrix4x4> Joints)
{
    static readonly Matrix4x4[] s_unmoved = [Matrix4x4.Identity];

    public Placed(Prop prop) : this(prop.Mesh, prop.Place.IsIdentity ? s_unmoved : new[] { prop.Place }) { }
}
