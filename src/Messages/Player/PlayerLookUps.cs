namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>Asks how somebody's base is defended.</summary>
[Script("get_player_1")]
public sealed partial record LookAtBase([Key("playerKey")] long PlayerKey) : IScript<MsgPackValue>;

/// <summary>Asks what somebody has, in lists.</summary>
[Script("get_player_2")]
public sealed partial record LookAtBelongings([Key("playerKey")] long PlayerKey) : IScript<Belongings>;

/// <summary>Asks who somebody is.</summary>
[Script("get_player_3")]
public sealed partial record LookAtPlayer([Key("playerKey")] long PlayerKey) : IScript<MsgPackValue>;

/// <summary>His heroes and his buildings, each with its level.</summary>
[Document]
public sealed partial record Belongings([Key("Player_data")] IReadOnlyDictionary<string, IReadOnlyList<string>> Lists);
