namespace Kelvarn.Service.Players;

using Kelvarn.Player;

static class Faces
{
    /// <summary>
    /// The hero whose face a player wears. The people of the world never chose one: heroes only lead them, and each is known by a face
    /// that belongs to his name.
    /// </summary>
    public static string GetFace(this Player player) =>
        player.Get<Command>().Commander is { SetId.Length: > 0 } chosen ? chosen.CommanderId : "";
}
