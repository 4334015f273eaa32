/*
 * Accepts a call to Show and displays nothing in response.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class CompleteResearchUI : SingletonMono_Destroyable<CompleteResearchUI>
{
    public void Show() { }
}
