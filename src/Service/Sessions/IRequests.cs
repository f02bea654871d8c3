namespace Kelvarn.Service.Sessions;

/// <summary>
/// Answers the requests of one subject. Each public method takes the session and a request's record, and returns the record of
/// the reply; it is found by these types, and nothing else needs to know it. A method that returns nothing takes messages that
/// expect no reply. All run on the world's thread, and only for players who have logged in, unless
/// <see cref="OpenToAllAttribute"/> says otherwise.
/// </summary>
public interface IRequests : IPart;

/// <summary>Answers also those who have not logged in.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OpenToAllAttribute : Attribute;
