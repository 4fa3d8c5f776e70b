/*
 * Holds GLSL sources as constants, put together from shared pieces: Vertex declares the corner
 * layout and joints, Mist fades colours with distance, Shadow reads a depth map. A vertex source
 * and the fragment source it is paired with must agree on the names and types they pass on, as
 * ToonVertex and ToonFragment do with base, tile and gloss. The shadowed variants are the same
 * text with SHADOWS defined in front, so a change to the plain source reaches both. ScreenVertex
 * needs no corner data, for it derives its triangle from the vertex number.
 */
namespace Qingshi.Engine.Rendering;

/// <summary>
/// The programs of the graphics card. Several small ones instead of one with branches: a machine without a graphics
/// card runs every branch of a shader for every pixel.
/// </summary>
static class Shaders
{
    /// <summary>Corners of a mesh; traits are pattern, gloss in 1/127, joint and outline width in hundredths.</summary>
    const string Vertex = """
        layout(location = 0) in vec3 place;
        layout(location = 1) in vec4 normal;
        layout(location = 2) in vec4 outwards;
        layout(location = 3) in vec4 colour;
        layout(location = 4) in vec2 pattern;
        layout(location = 5) in vec4 traits;
        uniform mat4 joints[31];
        uniform mat4 view;
        uniform vec3 eye;
        """;

    /// <summary>
    /// Mist starts at distance mistRange.x and reaches its full strength mist.a at mistRange.y; x
    /// must be the smaller, since smoothstep is undefined otherwise. With a range of 10 to 30 and
    /// strength 0.6, a place 20 away takes 0.3 of the mist's colour.
    /// </summary>
    const string Mist = """
        uniform vec4 mist; // colour and strength
        uniform vec2 mistRange;
        vec3 misted(vec3 colour, vec3 place, vec3 eye) {
            return mix(colour, mist.rgb, mist.a * smoothstep(mistRange.x, mistRange.y, distance(place, eye)));
        }
        """;

    /// <summary>Light that reaches a place, 0 … 1, softened over its neighbours.</summary>
    const string Shadow = """
        uniform sampler2DShadow shadows;
        uniform mat4 toShadows;
        float lit(vec3 place, float reach, float bias) {
            vec3 spot = (toShadows * vec4(place, 1)).xyz * 0.5 + 0.5;
            if (any(lessThan(spot.xy, vec2(0))) || any(greaterThan(spot.xy, vec2(1)))) return 1.0;
            float step = 1.3 / float(textureSize(shadows, 0).x), sum = 0.0;
            for (float x = 0.5 - reach; x < reach; x++)
                for (float y = 0.5 - reach; y < reach; y++)
                    sum += texture(shadows, vec3(spot.xy + vec2(x, y) * step, spot.z - bias));
            return sum / (4.0 * reach * reach);
        }
        """;

    /// <summary>
    /// The third trait is an index into joints, so it must lie within 0 … 30. Pattern 1 is replaced
    /// by the layer in ownPicture, while other patterns are layer numbers themselves. Gloss keeps
    /// its sign: 127 becomes 1 and counts as metal in ToonFragment, -127 becomes -1 and counts as
    /// softness, which lightens the two darker steps. The normal may change length under the joint,
    /// so the fragment shader normalizes it.
    /// </summary>
    public const string ToonVertex = Vertex + """
        uniform float ownPicture; // layer of the model's own picture
        out vec3 worldNormal, base, worldPlace, tile;
        out float gloss;
        void main() {
            mat4 joint = joints[int(traits.z)];
            vec4 world = joint * vec4(place, 1);
            gl_Position = view * world;
            worldPlace = world.xyz;
            worldNormal = mat3(joint) * normal.xyz;
            base = colour.rgb;
            tile = vec3(pattern, traits.x == 1.0 ? ownPicture : traits.x);
            gloss = traits.y / 127.0;
        }
        """;

    /// <summary>Three flat steps of light, a hard highlight on metal, a warm rim from the low sun.</summary>
    public const string ToonFragment = Mist + """
        in vec3 worldNormal, base, worldPlace, tile;
        in float gloss;
        out vec4 pixel;
        uniform sampler2DArray patterns;
        uniform vec3 eye, key, rim;
        uniform float flash;
        void main() {
            vec3 normal = normalize(worldNormal), toEye = normalize(eye - worldPlace);
            vec4 painted = texture(patterns, tile);
            vec3 colour = painted.rgb + base * (1.0 - painted.a) + flash;
            float light = dot(normal, key);
        #ifdef SHADOWS
            // A cast shadow darkens by one step only: deeper ones hide faces.
            light = mix(min(light, 0.16), light, smoothstep(0.25, 0.75, lit(worldPlace + normal * 0.015, 1.0, 0.0012)));
        #endif
            float soft = max(-gloss, 0.0), metal = max(gloss, 0.0), edge = 0.03;
            vec3 dark = mix(vec3(0.56, 0.50, 0.58), vec3(0.78, 0.64, 0.62), soft);
            vec3 middle = mix(vec3(0.80, 0.77, 0.79), vec3(0.91, 0.84, 0.81), soft);
            vec3 shade = mix(dark, middle, smoothstep(-0.02 - edge, -0.02 + edge, light));
            shade = mix(shade, vec3(1.05, 1.02, 0.96), smoothstep(0.42 - edge, 0.42 + edge, light));
            shade = mix(shade, vec3(max(shade.r, max(shade.g, shade.b)) * 1.08 + 0.10), metal * 0.55);
            vec3 lightened = colour * shade;

            float highlight = smoothstep(0.90, 0.93, dot(normal, normalize(key + toEye)));
            float sky = smoothstep(0.55, 0.60, 2.0 * dot(normal, toEye) * normal.y - toEye.y);
            lightened += (vec3(1.0, 0.96, 0.86) - lightened * 0.5) * metal * (0.62 * highlight + 0.14 * sky);

            float turnedAway = 1.0 - max(dot(normal, toEye), 0.0);
            lightened += vec3(1.0, 0.86, 0.62) * 0.30 * smoothstep(0.58, 0.70, turnedAway) * smoothstep(0.05, 0.30, dot(normal, rim));
            pixel = vec4(misted(lightened, worldPlace, eye), 1);
        }
        """;

    /// <summary>
    /// Shadow must stand before ToonFragment, which calls lit once SHADOWS is defined. Full shadow
    /// caps the light at 0.16, between the steps at -0.02 and 0.42: a face at 0.8 drops to the
    /// middle tone, one at -0.5 stays as dark as it was. A reach of 1 takes 2 × 2 samples, hence
    /// the division by 4 · reach². The shift along the normal and the bias keep a surface from
    /// shadowing itself, and places beside the map count as lit.
    /// </summary>
    public const string ToonShadowFragment = "#define SHADOWS\n" + Shadow + ToonFragment;

    /// <summary>Crowds come in already moved and coloured; their light, −1 … 1.2, lies in the fourth part of the colour.</summary>
    public const string CrowdVertex = """
        layout(location = 0) in vec3 place;
        layout(location = 1) in vec4 colourAndLight;
        uniform mat4 view;
        out vec4 lit;
        void main() {
            gl_Position = view * vec4(place, 1);
            lit = colourAndLight;
        }
        """;

    /// <summary>
    /// Unpacks the light from 0 … 1 to -1 … 1.2 and cuts it at the same two thresholds as
    /// ToonFragment, but without soft edges. A fourth part of 0.5 gives 0.1, so the colour is
    /// multiplied by 0.78.
    /// </summary>
    public const string CrowdFragment = """
        in vec4 lit;
        out vec4 pixel;
        void main() {
            float light = lit.a * 2.2 - 1.0;
            pixel = vec4(lit.rgb * (light > 0.42 ? 1.0 : light > -0.02 ? 0.78 : 0.55), 1);
        }
        """;

    /// <summary>The back faces, pushed out by a constant width on the screen, in ink with a little of the part's colour.</summary>
    public const string OutlineVertex = Vertex + Mist + """
        uniform float width; // units at distance 1
        out vec3 ink;
        void main() {
            mat4 joint = joints[int(traits.z)];
            vec3 world = (joint * vec4(place, 1)).xyz;
            float away = dot(vec4(view[0].w, view[1].w, view[2].w, view[3].w), vec4(world, 1));
            world += normalize(mat3(joint) * outwards.xyz) * (width * away * traits.w * 0.01);
            gl_Position = view * vec4(world, 1);
            gl_Position.z += 0.00002 * gl_Position.w;
            ink = misted(mix(vec3(0.14, 0.085, 0.065), colour.rgb * 0.30, 0.35), world, eye);
        }
        """;

    /// <summary>
    /// The ink comes with its mist already mixed in at the corners. OutlineVertex multiplies the
    /// push by the depth that the perspective later divides by, so lines stay equally wide near and
    /// far: width 0.004, trait 100 and depth 5 move a corner by 0.02. Its small addition to z sets
    /// the outline just behind the surface.
    /// </summary>
    public const string OutlineFragment = """
        in vec3 ink;
        out vec4 pixel;
        void main() { pixel = vec4(ink, 1); }
        """;

    /// <summary>
    /// Moves corners through joints as ToonVertex does; if the two differed, shadows would no
    /// longer fit the figures.
    /// </summary>
    public const string DepthVertex = Vertex + "void main() { gl_Position = view * (joints[int(traits.z)] * vec4(place, 1)); }";

    /// <summary>
    /// Depth is written without any help from the fragment shader, and a target such as ShadowMap
    /// has no colour buffer.
    /// </summary>
    public const string DepthFragment = "void main() { }";

    /// <summary>Painted planes: ground, sky scroll, mist, the dark spot under a figure.</summary>
    public const string PlaneVertex = """
        layout(location = 0) in vec3 place;
        layout(location = 1) in vec2 spot;
        uniform mat4 view;
        out vec3 worldPlace;
        out vec2 tile;
        void main() {
            gl_Position = view * vec4(place, 1);
            worldPlace = place;
            tile = spot;
        }
        """;

    /// <summary>
    /// Hands on the texel with its alpha as it is; neither mist nor shadow touches it.
    /// </summary>
    public const string PlaneFragment = """
        in vec3 worldPlace;
        in vec2 tile;
        out vec4 pixel;
        uniform sampler2D picture;
        void main() { pixel = texture(picture, tile); }
        """;

    /// <summary>
    /// The picture's colour is taken as already multiplied by alpha, so it is divided out before
    /// the mist and multiplied in again after: 0.3 at alpha 0.5 is misted as 0.6. The lower bound
    /// of 0.001 avoids dividing by zero where the picture is clear. A reach of 2 averages 16
    /// samples, softer than the 4 on figures.
    /// </summary>
    public const string GroundFragment = Mist + Shadow + """
        in vec3 worldPlace;
        in vec2 tile;
        out vec4 pixel;
        uniform sampler2D picture;
        uniform vec3 eye;
        void main() {
            vec4 colour = texture(picture, tile);
        #ifdef SHADOWS
            colour.rgb *= mix(vec3(0.66, 0.60, 0.66), vec3(1), lit(worldPlace, 2.0, 0.0008));
        #endif
            pixel = vec4(misted(colour.rgb / max(colour.a, 0.001), worldPlace, eye) * colour.a, colour.a);
        }
        """;

    /// <summary>
    /// Shadow is already part of GroundFragment; adding it here, as ToonShadowFragment does, would
    /// define lit twice and fail to compile.
    /// </summary>
    public const string GroundShadowFragment = "#define SHADOWS\n" + GroundFragment;

    /// <summary>Covers the window with one triangle.</summary>
    public const string ScreenVertex = """
        void main() { gl_Position = vec4(gl_VertexID == 1 ? 3 : -1, gl_VertexID == 2 ? 3 : -1, 0, 1); }
        """;

    /// <summary>
    /// Where brightness jumps across a pixel, mixes it with its two neighbours along the edge: stairs become slopes,
    /// flat colours stay sharp.
    /// </summary>
    public const string SmoothFragment = """
        uniform sampler2D picture;
        out vec4 pixel;
        const vec4 weight = vec4(0.30, 0.59, 0.11, 1); // a clear ground differs from any colour
        void main() {
            ivec2 at = ivec2(gl_FragCoord.xy), low = max(at - 1, 0), high = min(at + 1, textureSize(picture, 0) - 1);
            vec4 middle = texelFetch(picture, at, 0);
            vec4 left = texelFetch(picture, ivec2(low.x, at.y), 0), right = texelFetch(picture, ivec2(high.x, at.y), 0);
            vec4 below = texelFetch(picture, ivec2(at.x, low.y), 0), above = texelFetch(picture, ivec2(at.x, high.y), 0);
            float across = abs(dot(right - left, weight)), upwards = abs(dot(above - below, weight));
            vec4 neighbours = across > upwards ? above + below : left + right;
            pixel = max(across, upwards) > 0.08 ? 0.5 * middle + 0.25 * neighbours : middle;
        }
        """;
}
