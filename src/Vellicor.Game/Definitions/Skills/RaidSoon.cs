namespace Vellicor.Game;

// Until the raid has a level: its own method takes precedence.
[NotYet]
static class RaidSoon
{
    extension(Raid raid)
    {
        public int GetRaidLevel() => 0;
    }
}
