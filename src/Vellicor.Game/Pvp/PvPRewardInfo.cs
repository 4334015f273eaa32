/*
 * Declares an empty class, marked with nothing but the NotYet attribute.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class PvPRewardInfo;
