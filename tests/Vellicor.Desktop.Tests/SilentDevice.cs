using System.Runtime.InteropServices;

namespace Vellicor.Desktop;

/// <summary>A sound device for tests, which remembers what it should play. Time only passes for it when a test says so.</summary>
sealed class SilentDevice : ISoundDevice
{
    /// <summary>Whether the computer has a device. The mixer looks for it on other threads.</summary>
    public volatile bool IsConnected = true;

    /// <summary>What opening the device throws, or null.</summary>
    public Exception? Failure { get; set; }

    /// <summary>All outputs that the mixer has got, in the order in which it has created them.</summary>
    public List<Output> Outputs { get; } = [];

    public bool IsLost { get; set; }
    public bool IsOutdated => IsLost;
    public bool TryOpen() => Failure is null ? IsConnected : throw Failure;

    /// <summary>Moves the sound to another device, if there is one.</summary>
    public void SwitchToDefaultDevice() => IsLost = !IsConnected;

    public ISoundOutput TryCreateOutput(int sampleRate)
    {
        Outputs.Add(new Output());
        return Outputs[^1];
    }

    public sealed class Output : ISoundOutput
    {
        /// <summary>All samples of the current sound that were queued so far, alternately for the left and the right speaker.</summary>
        public List<short> Samples { get; } = [];

        public int PendingBlockCount { get; set; }
        public float Volume { get; set; }
        public float Pitch { get; set; }
        public bool IsPlaying { get; private set; }

        public void QueueBlock(byte[] buffer, int length)
        {
            Samples.AddRange(MemoryMarshal.Cast<byte, short>(buffer.AsSpan(0, length)));
            PendingBlockCount++;
        }

        public void Play() => IsPlaying = true;

        public void Stop()
        {
            IsPlaying = false;
            PendingBlockCount = 0;
            Samples.Clear();
        }
    }
}
