namespace Kelvarn.Service.Players;

using Kelvarn.Documents;

/// <summary>A document about a player for anybody who asks, known by its name. Each one is found by itself.</summary>
public interface IProfile : IPart
{
    string Type { get; }

    IDocument Describe(Player player);
}
