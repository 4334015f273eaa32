namespace Vellicor.Art;

static class MonsterLooks
{
    public const string Table = """
Skeleton skeleton near=sword shield=wood cloth=crimson
""";
}
