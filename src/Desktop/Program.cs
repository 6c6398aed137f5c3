using Hexbond.Desktop;
using Hexbond.Desktop.Windowing;

// The game is a method of its own: if one of its files is missing that call fails, and this one can still say so.
try
{
    LibraryFiles.Check(AppContext.BaseDirectory);
    return GameProgram.Run(args);
}
catch (Exception exception)
{
    FailureWindow.Show(exception, isLogged: false);
    return 1;
}
