namespace Quorvel;

// How requests end: each calls back exactly once, with what it brought and how it went. Without success there is nothing in it.

public delegate void ReqDel(Error err);

public delegate void ReqStringDel(string? rsp, Error err);

public delegate void ReqStringsDel(IReadOnlyList<string>? rsp, Error err);

public delegate void ReqLongDel(long rsp, Error err);

public delegate void ReqFloatDel(float rsp, Error err);

public delegate void ReqKeysDel(IReadOnlyList<long>? pKeys, Error err);

public delegate void ReqKeyByteDel(IReadOnlyDictionary<long, byte[]>? keys, Error err);

public delegate void ReqKeyObjectDel(IReadOnlyDictionary<long, object?>? keys, Error err);

public delegate void ReqByteDel(byte[]? data, Error err);

public delegate void ReqStreamDel(Stream? stream, Error err);

public delegate void ReqObjectDel(object? data, Error err);

public delegate void ReqManifestDel(Manifest? data, Error err);

public delegate void ReqResultsDel<in T>(T? data, Error err);

/// <summary>Step <paramref name="idx"/> of <paramref name="totalIdx"/> is done.</summary>
public delegate void ReqProgressDel(int idx, int totalIdx, Error err);

public delegate void ReqTypeDel<in T>(T? results, Error err);

/// <param name="type">The script's name.</param>
public delegate void ReqScriptRequestDel(string? type, byte[]? results, Error err);

/// <param name="type">The script's name.</param>
public delegate void ReqScriptRequestDel<in T>(string? type, T? results, Error err);

/// <param name="header">What a server says about a file: "etag" and "responsecode".</param>
public delegate void ReqFileInfoDel(IReadOnlyDictionary<string, string>? header, Error err);

public delegate void ReqPlayerDataDel(string? name, PayloadPlayer? player, byte[]? data, Error err);

public delegate void ReqChatMsgDel(ChatMsg? data, Error err);

public delegate void ReqChatMsgsDel(ChatMsg[]? data, Error err);

public delegate void ReqChatPlayersDel(ChatPlayer[]? data, Error err);

public delegate void ReqChatPlayersMsgsDel(ChatPlayer[]? players, ChatMsg[]? msgs, Error err);
