namespace Roveru77;

public class UserArtifactInfoClass
{
    public int grade = 1;
    public int level = 1;
    public bool purchased;

    /// <summary>Whether the artifact is in use.</summary>
    public bool allocated;
}
