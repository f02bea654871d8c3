namespace Quorvel;

using Kelvarn.Wire;

/// <summary>How an area is divided. Grids and meshes each have a block of numbers, bounded like those of the messages.</summary>
public enum AreaCategory
{
    OPEN = 0,

    GRID = 100,
    GRID_TRI = 101,
    GRID_SQUARE = 102,
    GRID_HEX = 103,
    GRID_OCT = 104,
    GRID_END = 200,

    MESH = 200,
    MESH_RECAST = 201,
    MESH_END = 300,
}

/// <summary>What stands on the map. The last name is their count.</summary>
public enum AreaEntityType
{
    UNDEFINED = 0,
    ELEMENT = 1,
    PLAYER = 2,
    GROUP = 3,
    AGENT = 4,
    AREA = 5,
    MAX_COUNT = 6,
}

/// <summary>A part of the world in which things stand on layers.</summary>
[Message]
public sealed partial record InfoArea(
    [Field(1)] string Name,
    [Field(2)] string Type,
    [Field(3)] AreaCategory Category,
    [Field(4)] string Status,
    [Field(5)] sbyte? Layers = null,
    [Field(6)] string? Vsn = "0");

/// <summary>Something that stands in an area.</summary>
[Message]
public sealed partial record AreaEntity(
    [Field(1)] long Key,
    [Field(2)] AreaEntityType Type,
    // A point, or a 0 and a document.
    [Field(3)] byte[]? Loc = null,
    [Field(4)] byte[]? Data = null);

/// <summary>
/// What changed about an area. What is absent stays as it was. The lists of entities have one list for each layer, from
/// layer 0.
/// </summary>
[Message]
public sealed partial record PayloadArea(
    [Field(1)] InfoArea? Base = null,
    [Field(2)] byte[]? Props = null,
    [Field(3)] string? Type = null,
    [Field(4)] byte[]? Profile = null,
    [Field(5)] IReadOnlyList<IReadOnlyList<AreaEntity>>? Incoming = null,
    [Field(6)] IReadOnlyList<IReadOnlyList<AreaEntity>>? Outgoing = null,
    [Field(7)] IReadOnlyList<IReadOnlyList<AreaEntity>>? Updated = null);

/// <summary>Asks for the names of all areas.</summary>
[Message(CommType.REQ_AREAS)]
public sealed partial record ReqAreas([Field(1)] byte[]? Options = null);

[Message(CommType.RSP_AREAS)]
public sealed partial record RspAreas([Field(1)] Error Results, [Field(2)] IReadOnlyList<string>? Areas = null);

/// <summary>Starts to watch a region of an area; its changes then arrive by themselves.</summary>
[Message(CommType.REQ_AREA_LISTENER_REGISTER)]
public sealed partial record ReqAreaListenerRegister(
    [Field(1)] string Area,
    // The region: a point with a size, or a document.
    [Field(2)] byte[]? Options = null);

[Message(CommType.RSP_AREA_LISTENER_REGISTER)]
public sealed partial record RspAreaListenerRegister(
    [Field(1)] Error Results,
    [Field(2)] string Name,
    [Field(3)] PayloadArea? Area = null);

[Message(CommType.REQ_AREA_LISTENER_UNREGISTER)]
public sealed partial record ReqAreaListenerUnregister([Field(1)] string Area);

[Message(CommType.RSP_AREA_LISTENER_UNREGISTER)]
public sealed partial record RspAreaListenerUnregister([Field(1)] Error Results, [Field(2)] string Area);

/// <summary>Moves the watched region.</summary>
[Message(CommType.REQ_AREA_LISTENER_UPDATE)]
public sealed partial record ReqAreaListenerUpdate(
    [Field(1)] string Area,
    // The new place of its corner: a point, or a 0 and a document.
    [Field(2)] byte[]? Info = null);

[Message(CommType.RSP_AREA_LISTENER_UPDATE)]
public sealed partial record RspAreaListenerUpdate([Field(1)] Error Results);

/// <summary>Puts the player on a layer of an area.</summary>
[Message(CommType.REQ_AREA_ENTER)]
public sealed partial record ReqAreaEnter(
    [Field(1)] string Name,
    [Field(2)] sbyte Layer,
    [Field(3)] byte[]? Loc = null,
    [Field(4)] byte[]? Data = null);

[Message(CommType.RSP_AREA_ENTER)]
public sealed partial record RspAreaEnter(
    [Field(1)] Error Results,
    [Field(2)] PayloadPlayer? Player = null,
    [Field(3)] byte[]? Data = null);

[Message(CommType.REQ_AREA_EXIT)]
public sealed partial record ReqAreaExit(
    [Field(1)] string Name,
    [Field(2)] sbyte Layer,
    [Field(3)] byte[]? Data = null);

[Message(CommType.RSP_AREA_EXIT)]
public sealed partial record RspAreaExit(
    [Field(1)] Error Results,
    [Field(2)] PayloadPlayer? Player = null,
    [Field(3)] byte[]? Data = null);

[Message(CommType.REQ_AREA_MOVE)]
public sealed partial record ReqAreaMove(
    [Field(1)] string Name,
    [Field(2)] sbyte Layer,
    [Field(3)] byte[]? Loc = null,
    [Field(4)] byte[]? Data = null);

[Message(CommType.RSP_AREA_MOVE)]
public sealed partial record RspAreaMove(
    [Field(1)] Error Results,
    [Field(2)] PayloadPlayer? Player = null,
    [Field(3)] byte[]? Data = null);

/// <summary>Asks how an area or a region of it looks now.</summary>
[Message(CommType.REQ_AREA_SYNC)]
public sealed partial record ReqAreaSync(
    [Field(1)] string Area,
    // The region: a point with a size, or a document.
    [Field(2)] byte[]? Data = null);

[Message(CommType.RSP_AREA_SYNC)]
public sealed partial record RspAreaSync(
    [Field(1)] Error Results,
    [Field(2)] string Name,
    [Field(3)] PayloadArea? Area = null);

/// <summary>Runs a script of an area and waits for its reply.</summary>
[Message(CommType.REQ_AREA_REQUEST)]
public sealed partial record ReqAreaRequest(
    [Field(1)] string Name,
    [Field(2)] string Type,
    [Field(3)] byte[]? Data = null);

[Message(CommType.RSP_AREA_REQUEST)]
public sealed partial record RspAreaRequest(
    [Field(1)] Error Results,
    [Field(2)] string Name,
    [Field(3)] string Type,
    [Field(4)] byte[]? Data = null,
    [Field(5)] PayloadArea? Area = null);

/// <summary>Runs a script of an area whose reply nobody reads.</summary>
[Message(CommType.REQ_AREA_MESSAGE)]
public sealed partial record ReqAreaMessage(
    [Field(1)] string Name,
    [Field(2)] string Type,
    [Field(3)] byte[]? Data = null);

[Message(CommType.RSP_AREA_MESSAGE)]
public sealed partial record RspAreaMessage([Field(1)] Error Results, [Field(2)] string Name, [Field(3)] string Type);

/// <summary>An area changed.</summary>
[Message(CommType.MSG_AREA_UPDATE)]
public sealed partial record MsgAreaUpdate([Field(1)] string Name, [Field(2)] PayloadArea? Payload = null);

/// <summary>The watched region changed.</summary>
[Message(CommType.MSG_AREA_LISTENER_UPDATE)]
public sealed partial record MsgAreaListenerUpdate([Field(1)] string Name, [Field(2)] PayloadArea Payload);

/// <summary>An event that a script of the area sends.</summary>
[Message(CommType.MSG_AREA_DISPATCH)]
public sealed partial record MsgAreaDispatch(
    [Field(1)] string Name,
    [Field(2)] string Type,
    [Field(3)] byte[]? Data = null);

/// <summary>The area is no more.</summary>
[Message(CommType.MSG_AREA_DESTROY)]
public sealed partial record MsgAreaDestroy(
    [Field(1)] string Name,
    [Field(2)] string? Reason = null,
    [Field(3)] string? Message = null);

/// <summary>Something came into the watched region.</summary>
[Message(CommType.MSG_AREA_ENTITY_ENTER)]
public sealed partial record MsgAreaEntityEnter(
    [Field(1)] string Name,
    [Field(2)] sbyte Layer,
    [Field(3)] AreaEntity Data);

/// <summary>Something left the watched region.</summary>
[Message(CommType.MSG_AREA_ENTITY_EXIT)]
public sealed partial record MsgAreaEntityExit(
    [Field(1)] string Name,
    [Field(2)] sbyte Layer,
    [Field(3)] AreaEntity Data);

/// <summary>Something moved within the area, from <paramref name="SrcLoc"/> to its present place.</summary>
[Message(CommType.MSG_AREA_ENTITY_MOVE)]
public sealed partial record MsgAreaEntityMove(
    [Field(1)] string Name,
    [Field(2)] sbyte Layer,
    [Field(3)] AreaEntity Data,
    [Field(4)] byte[]? SrcLoc = null);

/// <summary>Something in the area changed.</summary>
[Message(CommType.MSG_AREA_ENTITY_UPDATE)]
public sealed partial record MsgAreaEntityUpdate(
    [Field(1)] string Name,
    [Field(2)] sbyte Layer,
    [Field(3)] AreaEntity Data);
