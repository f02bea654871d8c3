namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>A flock that circles around its place, now here, now there.</summary>
sealed class Birds : Component, IUpdated
{
    const int Count = 7;

    static readonly Material feathers = new(Shading.Lit) { CastsShadow = false, TwoSided = true };

    readonly SceneObject[] birds = new SceneObject[Count];
    readonly Vector2 range;
    readonly float start;

    /// <param name="range">How far its circle wanders, to the east and to the north.</param>
    /// <param name="start">Seconds by which it is ahead of others.</param>
    public Birds(Vector2 range, float start = 0)
    {
        (this.range, this.start) = (range, start);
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
        var time = start + (float)(Stage.Current.Time.Now % 3600);
        var middle = new Vector3(range.X * MathF.Sin(time * 0.031f), 0, range.Y * MathF.Cos(time * 0.023f));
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

    /// <summary>A slim body between bent wings with dark tips.</summary>
    static Mesh MakeWings()
    {
        var (white, grey, dark) = (Colour.Hex("F2EFE6"), Colour.Hex("C9C8C0"), Colour.Hex("3C3F3E"));
        List<(Vector3 Corner, Colour Colour)> corners = [];
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            Vector3 bend = new(side * 0.5f, 0.22f, 0.3f), bendBehind = new(side * 0.52f, 0.22f, 0.06f);
            Vector3 tip = new(side * 0.8f, 0.16f, 0.16f), tipBehind = new(side * 0.78f, 0.16f, 0.02f);
            Fan(white, new(0, 0.02f, 0.5f), new(side * 0.09f, 0, 0.2f), new(side * 0.07f, 0, -0.25f), new(0, 0, -0.5f));
            Fan(grey, new(side * 0.06f, 0, 0.2f), bend, bendBehind, new(side * 0.06f, 0, -0.08f));
            Fan(grey, bend, tip, tipBehind, bendBehind);
            Fan(dark, tip, new(side * 1.05f, 0.06f, -0.12f), tipBehind);
        }
        var wings = new Mesh();
        wings.Set(
            [.. corners.Select(each => each.Corner)],
            [.. corners.Select(_ => Vector3.UnitY)],
            [.. corners.Select(each => each.Colour)],
            [.. Enumerable.Range(0, corners.Count)]);
        return wings;

        void Fan(Colour colour, params ReadOnlySpan<Vector3> edge)
        {
            for (var i = 2; i < edge.Length; i++)
                corners.AddRange([(edge[0], colour), (edge[i - 1], colour), (edge[i], colour)]);
        }
    }
}
