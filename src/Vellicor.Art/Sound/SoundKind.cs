namespace Vellicor.Art;

/// <summary>The purpose of a sound. It decides how volume and pitch may be changed while the sound plays.</summary>
public enum SoundKind
{
    Music,
    /// <summary>A short tune at the end of a battle. The music becomes quieter while it plays.</summary>
    Jingle,
    /// <summary>A short tune for a success during a battle. Like a jingle, but as loud as the sounds of the battle.</summary>
    Fanfare,
    /// <summary>
    /// The answer to a player's action, such as the click of a button. Volume and pitch never change, however many other sounds play.
    /// </summary>
    Signal,
    /// <summary>An effect whose notes fit the music. It is softened when many effects play at once, but its pitch never changes.</summary>
    Chime,
    /// <summary>An effect without clear notes. It is softened when many effects play at once, and its pitch varies a little each time.</summary>
    Blow,
}
