/*
 * Declares an empty class that carries only the NotYet attribute.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class PvPInfo;
