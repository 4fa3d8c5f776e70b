namespace Qingshi.Engine.Rendering;

/// <summary>A body with joints that stands on the ground of a scene.</summary>
public abstract class Puppet
{
    /// <summary>Is so simple that it is drawn together with all others of its kind.</summary>
    public abstract bool InCrowd { get; }

    /// <summary>White light that is added for the moment of a blow, 0 … 1.</summary>
    public float Flash { get; set; }

    /// <summary>Where it stands on the ground.</summary>
    public Vector3 Place { get; protected set; }

    /// <summary>The size at which it stands there; 1 = as it was built.</summary>
    public float Size { get; protected set; } = 1;

    /// <summary>Half the width and depth of the dark spot under it, at size 1.</summary>
    public abstract Vector2 Spot { get; }

    /// <summary>The corners of the box that holds it in the world.</summary>
    public (Vector3 Low, Vector3 High) Covers { get; set; }

    public abstract Mesh Mesh { get; }

    public abstract Placed Placed { get; }
}

/// <summary>A mesh, and where its joints are.</summary>
public readonly record struct Placed(Mesh Mesh, ReadOnlyMemory<Matrix4x4> Joints)
{
    static readonly Matrix4x4[] s_unmoved = [Matrix4x4.Identity];

    public Placed(Prop prop) : this(prop.Mesh, prop.Place.IsIdentity ? s_unmoved : new[] { prop.Place }) { }

    /// <summary>The corners of a box that holds it as its joints stand now.</summary>
    internal (Vector3 Low, Vector3 High) Box()
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var (index, middle, half) in Mesh.Limbs)
        {
            ref readonly var joint = ref Joints.Span[index];
            var place = Vector3.Transform(middle, joint);
            var reach = Vector3.Abs(joint.X.AsVector3()) * half.X + Vector3.Abs(joint.Y.AsVector3()) * half.Y
                + Vector3.Abs(joint.Z.AsVector3()) * half.Z;
            (low, high) = (Vector3.Min(low, place - reach), Vector3.Max(high, place + reach));
        }
        return (low, high);
    }
}
