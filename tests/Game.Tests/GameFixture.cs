namespace Kelvarn.Tests;

using Kelvarn.Systems;
using Kelvarn.UI;

public partial class GameFixture
{
    partial void TellWhomItServes() => Game.Set<IHost>(new GameHost());
}
