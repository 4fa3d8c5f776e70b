using Qingshi.Art.Models;
using static Qingshi.Engine.Rendering.Space;

namespace Qingshi.Art.Figures;

/// <summary>One figure in a scene. Its body is built on another thread, from the moment in which the figure is made.</summary>
public sealed class Figure(FigureSpec spec, Detail detail) : Puppet
{
    readonly Task<FigureBody> _body = FigureBodies.Get(spec, detail);
    Skeleton? _skeleton;

    public override bool InCrowd => detail == Detail.Crowd;

    public override Vector2 Spot => spec.Mounted ? new(1.34f, 0.57f) : new(0.76f, 0.44f);

    public override Mesh Mesh => _body.Result.Mesh;

    public override Placed Placed => new(Mesh, Skeleton.Joints);

    internal Rig Rig => _body.Result.Rig;

    Skeleton Skeleton => _skeleton ??= new(Rig);

    /// <summary>How finely figures are built that move in crowds.</summary>
    public static Detail CrowdDetail(Studio studio) => studio.Software ? Detail.Crowd : Detail.Scene;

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
