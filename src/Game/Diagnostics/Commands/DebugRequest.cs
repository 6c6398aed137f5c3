namespace Hexbond.Game.Diagnostics.Commands;

/// <summary>Cheats that commands may ask for. No server grants any, so they send nothing.</summary>
public static class DebugRequest
{
    public static void AddItem(int itemId, int number) { }

    public static void AddBagItem(int itemId, int number) { }

    public static void AddWeapon(int weapon) { }

    public static void AddGem(int gemId, int number) { }

    public static void DelItem(int itemId, int number) { }

    public static void AddHero(int heroId) { }

    public static void AddUserExp(int number) { }
}

/// <summary>The place for what several commands share. The game has no commands.</summary>
public static class DebugHelper;
