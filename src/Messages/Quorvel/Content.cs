namespace Quorvel;

using Kelvarn.Wire;

/// <summary>The table of contents of the content: the main one lists the packages, that of a package its files.</summary>
[Message]
public sealed partial record Manifest(
    [Field(1)] long GKey,
    [Field(2)] string Name,
    [Field(3)] long Id,
    [Field(4)] IReadOnlyDictionary<string, AssetFile>? Files = null,
    // The ids of the packages.
    [Field(5)] IReadOnlyDictionary<string, long>? Pkgs = null,
    [Field(6)] int? Size = null);

[Message]
public sealed partial record AssetFile([Field(1)] string Etag, [Field(2)] string Hash, [Field(3)] int? Size = null);

/// <summary>A content package changed and can be fetched anew.</summary>
[Message(CommType.MSG_CMS_PACKAGE_UPDATE)]
public sealed partial record MsgCmsPackageUpdate([Field(1)] string Pkg);
