namespace Vellicor.Art;

/// <summary>What a sound is for, and so how freely it may be played among others.</summary>
public enum SoundKind
{
    Music,
    /// <summary>The end of a battle; the music makes room for it.</summary>
    Jingle,
    /// <summary>A success while the fight goes on: the same, as loud as what is heard there.</summary>
    Fanfare,
    /// <summary>Answers the player: the same each time, never softened in a crowd.</summary>
    Signal,
    /// <summary>Tuned to the music: softened in a crowd, but its pitch must stay.</summary>
    Chime,
    /// <summary>Softened in a crowd; a little lower or higher each time.</summary>
    Blow,
}
