namespace Roveru77;

/// <summary>Progress of a quest that brings silver.</summary>
public class QuestInfoClass
{
    public int level = 1;
    public bool isOpen;

    /// <summary>Seconds of work towards the next reward.</summary>
    public float sumTime;

    /// <summary>Whether the rewards are collected automatically.</summary>
    public bool isAuto;
}
