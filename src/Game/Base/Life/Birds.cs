namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>A flock that circles over the base, now here, now there.</summary>
sealed class Birds : Component, IUpdated
{
    const int Count = 7;

    static readonly Material feathers = new(Shading.Lit) { CastsShadow = false, TwoSided = true };

    readonly SceneObject[] birds = new SceneObject[Count];

    public Birds()
    {
        var wings = MakeWings();
        for (var i = 0; i < Count; i++)
        {
            var bird = new MeshView { Name = "Bird", Mesh = wings, Material = feathers };
            birds[i] = bird.Object;
            AddChildren(bird);
        }
    }

    public void Update()
    {
        var time = (float)(Stage.Current.Time.Now % 3600);
        // The circle itself wanders.
        var middle = new Vector3(3 + 30 * MathF.Sin(time * 0.031f), 19, 22 + 38 * MathF.Cos(time * 0.023f));
        for (var i = 0; i < Count; i++)
        {
            var (sin, cos) = MathF.SinCos(time * 0.42f - i * 0.16f);
            var radius = 17 + 3 * MathF.Sin(time * 0.3f + i);
            var bird = birds[i];
            bird.LocalPosition = middle + new Vector3(cos * radius, MathF.Sin(time * 0.5f + i * 1.7f) * 1.5f, sin * radius);
            bird.LocalRotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(-sin, cos), 0, 0.3f);
            // Beats and glides in turn.
            var beat = MathF.Sin(time * 0.7f + i * 0.9f) > -0.2f ? MathF.Sin(time * 11 + i * 2) : 0.25f;
            bird.LocalScale = new Vector3(1, beat, 1);
        }
    }

    /// <summary>Two wings, their tips a little higher than the body.</summary>
    static Mesh MakeWings()
    {
        Vector3[] corners = [new(0, 0, 0.45f), new(0, 0, -0.4f), new(-0.95f, 0.42f, -0.1f), new(0.95f, 0.42f, -0.1f)];
        var wings = new Mesh();
        wings.Set(corners, [.. corners.Select(_ => Vector3.UnitY)], [.. corners.Select(_ => Colour.Hex("F2EFE6"))], [0, 1, 2, 0, 3, 1]);
        return wings;
    }
}
