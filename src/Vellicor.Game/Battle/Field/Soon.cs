global using Vellicor.Game.SoonForField;

// Stand-ins for members of other rooms that don't exist yet. The real ones take precedence by themselves.
namespace Vellicor.Game.SoonForField;

[NotYet]
static class Soon
{
    extension(Raid raid)
    {
        public void SetHP(float ratio) { }
    }
}
