namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>The effects that the tables name for plots.</summary>
static class PlotEffects
{
    public static void Register()
    {
        Assets.Current.Register("FX/Selection/Plot/buildable_plot", () => new BuildablePlot());
        Assets.Current.Register("FX/Selection/Upgrade/upgrade_complete", () => new UpgradeComplete());
    }

    /// <summary>A frame of light around a plot, and a plus that hovers over it: something can be built here.</summary>
    sealed class BuildablePlot : Component, IBaseSign
    {
        const float Half = 5.6f;

        /// <summary>Between these heights the plus hovers, in metres.</summary>
        const float Low = 1.8f, High = 2.6f;

        /// <summary>Units of the interface, and metres for each of them.</summary>
        const float SignSize = 64, Scale = 0.05f;

        readonly Polyline frame = new() { IsClosed = true, Width = 0.42f };
        readonly PointerBillboard pointer;

        public BuildablePlot()
        {
            frame.Set(new(-Half, 0, -Half), new(-Half, 0, Half), new(Half, 0, Half), new(Half, 0, -Half));
            Children =
            [
                frame,
                pointer = new PointerBillboard { Children = [MakeSign()] },
            ];
            pointer.Object.LocalPosition = new(0, Low, 0);
        }

        public SignRank Rank => SignRank.Bar;

        public (Vector3 Middle, Vector2 Size) Room =>
            (Object.Position + new Vector3(0, (Low + High) / 2, 0), new Vector2(SignSize * Scale) + new Vector2(0, High - Low));

        float IBaseSign.Raised { get; set; }

        protected override void Started()
        {
            Tweens.Value(this, 0.35f, 1, 0.9f, light => frame.Start = frame.End = Palette.Green.Fade(light))
                .Repeat(0, backAndForth: true);
            Tweens.Move(pointer.Object, new(0, High, 0), 0.9f).Repeat(0, backAndForth: true);
            Object.FindAbove<SignRoom>()?.Add(this);
        }

        static Canvas MakeSign()
        {
            var sign = new Canvas
            {
                InWorld = true,
                TakesPointer = false,
                Size = new(SignSize),
                Children =
                [
                    new Image(Plates.Button(Tone.Green)) { Place = Place.Fill, TakesPointer = false },
                    new Sign("plus", 50) { Colour = Tone.Green.Ink() },
                ],
            };
            sign.Object.LocalScale = new(Scale);
            // It is read from where others come, not from where they go.
            sign.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
            return sign;
        }
    }

    /// <summary>Dust around the walls and sparks over the roof.</summary>
    sealed class UpgradeComplete : Component
    {
        public UpgradeComplete() => Children =
        [
            new Particles
            {
                Most = 40, Rate = 0, Burst = 40, Shape = EmitterShape.Box, Extent = new(6, 0.2f, 6), Life = (0.7f, 1.3f),
                Speed = (0.6f, 2),
                Size = (1.2f, 2.4f), Growth = 2.2f, Drag = 1.5f,
                Colours = [Colour.Hex("CDBE9EB0"), Colour.Hex("CDBE9E60"), Colour.Hex("CDBE9E00")],
            },
            Sparks(),
        ];

        static Particles Sparks()
        {
            var sparks = new Particles
            {
                Most = 70,
                Rate = 0,
                Burst = 70,
                Spread = 65,
                Life = (0.8f, 1.4f),
                Speed = (7, 15),
                Size = (0.3f, 0.7f),
                Growth = 0.2f,
                Pull = new(0, -13, 0),
                Glows = true,
                Colours = [Palette.Gleam, Palette.Amber, Colour.Hex("D9541C00")],
            };
            sparks.Object.LocalPosition = new Vector3(0, 4, 0);
            return sparks;
        }
    }
}
