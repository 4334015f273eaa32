namespace Vellicor.Desktop;

/// <summary>Plays the samples of one sound at a time. They are queued in blocks, while the sound is playing.</summary>
interface ISoundOutput
{
    /// <summary>Number of queued blocks that haven't been played to their end.</summary>
    int PendingBlockCount { get; }

    /// <summary>Volume from 0 to 1. A change is heard at once.</summary>
    float Volume { set; }

    /// <summary>Change of the pitch in octaves.</summary>
    float Pitch { set; }

    /// <param name="buffer">Contains 16-bit samples, alternately for the left and the right speaker. It can be reused after the call.</param>
    /// <param name="length">Length of the block in bytes.</param>
    void QueueBlock(byte[] buffer, int length);

    void Play();

    /// <summary>Ends the sound at once and removes all queued blocks.</summary>
    void Stop();
}
