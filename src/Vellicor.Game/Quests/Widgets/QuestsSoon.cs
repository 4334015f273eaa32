namespace Vellicor.Game;

/// <summary>Stand-ins for members of other rooms that don't exist yet. The real ones take precedence by themselves.</summary>
[NotYet]
static class QuestsSoon
{
    extension(CompleteResearchUI research)
    {
        public bool IsShow() => false;
    }
}
