/*
 * Builds a program from two embedded sources and passes values to it by name. The constructor puts
 * the traits into both sources through Source and throws if the driver won't take them. Values go
 * to the program in use, so Use must come before Set and SetSampler. The Set methods look places
 * up through Find, which remembers them.
 */
namespace Kelvarn.Engine.Desktop;

using System.Numerics;
using System.Text;

/// <summary>A program of the graphics card, with the values that are given to it by name.</summary>
sealed unsafe class Shader : IDisposable
{
    readonly uint id;
    readonly Dictionary<string, int> values = [];

    /// <param name="name">Of the two files it is made from.</param>
    /// <param name="traits">What this one has of all that the files offer.</param>
    public Shader(string name, params string[] traits)
    {
        fixed (byte* vertex = Source(name + ".vert", traits), fragment = Source(name + ".frag", traits))
            id = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
        // Rlgl can answer a failed build with its default program instead of 0, so both count as
        // refusal.
        if (id == 0 || id == Rlgl.GetShaderIdDefault())
            throw new DisplayException($"The graphics driver refuses the shader \"{name}\" ({string.Join(", ", traits)}).");
    }

    public void Use() => Rlgl.EnableShader(id);

    /// <summary>
    /// Numerics keeps a shift in the fourth row; transposing moves it to the fourth column.
    /// </summary>
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(Find(name), Matrix4x4.Transpose(value));

    public void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float);

    public void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2);

    public void Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3);

    public void Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4);

    /// <summary>Which of the card's texture places it reads.</summary>
    public void SetSampler(string name, int slot) => Set(name, &slot, ShaderUniformDataType.Int);

    public void Dispose() => Rlgl.UnloadShaderProgram(id);

    void Set(string name, void* value, ShaderUniformDataType type)
    {
        var place = Find(name);
        // A name that the program lacks, or that the driver dropped as unused, has place -1.
        // Skipping it lets callers set the same values on programs with different traits.
        if (place >= 0)
            Rlgl.SetUniform(place, value, (int)type, 1);
    }

    int Find(string name)
    {
        if (values.TryGetValue(name, out var place))
            return place;
        // Native code needs the closing zero. A place of -1 is remembered too, so a missing name
        // isn't asked for again.
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
            place = Rlgl.GetLocationUniform(id, (sbyte*)text);
        return values[name] = place;
    }

    static byte[] Source(string file, string[] traits)
    {
        using var stream = typeof(Shader).Assembly.GetManifestResourceStream(file)!;
        using var reader = new StreamReader(stream);
        // GLSL wants #version before anything else, so the files must not bring their own. The
        // traits LIT and NIGHT give two #define lines right after it, ahead of the code that tests
        // them.
        var heading = string.Concat(traits.Select(trait => $"#define {trait}\n"));
        return Encoding.ASCII.GetBytes($"#version 330\n{heading}{reader.ReadToEnd()}\0");
    }
}
