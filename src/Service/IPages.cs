namespace Kelvarn.Service;

using Microsoft.AspNetCore.Routing;

/// <summary>
/// Serves pages over HTTPS: accounts, content. Every class that implements it is found and asked once for its routes. Pages run
/// on threads of their own and reach what players share through <see cref="World.Do{T}"/>.
/// </summary>
public interface IPages : IPart
{
    void Map(IEndpointRouteBuilder routes);
}
