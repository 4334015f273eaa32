namespace Vellicor.Art;

/// <summary>Effects that should stand side by side: same loudness, same room, same limits.</summary>
/// <param name="Level">Loudest tenth of a second, in LUFS, before the game's own volumes.</param>
/// <param name="Room">Share of the small room around the sound.</param>
/// <param name="Top">Hz above which it is turned down, so that it does not tire.</param>
/// <param name="Attack">Longest time in seconds until the sound is there.</param>
sealed record SoundFamily(SoundKind Kind, string Name, float Level, float Room, float Top, float Shortest, float Longest, float Attack);
