using Hexbond.SheetGenerator;

namespace Hexbond.Game.Tests.Dormant.Sheets;

public class SchemaParserTests
{
    private const string Sound = "enum Size Small Big\nsheet PetsExcel 7\n    int id # the key\n    Size[] Sizes\n";

    [Theory]
    [InlineData("sheet PetsExcel 8\n    int id", 1, "'PetsExcel' is taken")]
    [InlineData("\nsheet ToysExcel 7\n    int id", 2, "belongs to PetsExcel")]
    [InlineData("row ToysExcel 1", 1, "no number from 2")]
    [InlineData("sheet ToysExcel 8\n    float id", 1, "first member")]
    [InlineData("sheet ToysExcel 8\n    int id\n    double Price", 3, "'double' is not")]
    [InlineData("sheet ToysExcel 8\n    int id Price\n    Size Price", 3, "'Price' is taken")]
    [InlineData("sheet ToysExcel 8\r\n    int id 2nd\r\n", 2, "no valid name")]
    [InlineData("enum Mood Glad Glad", 1, "'Glad' is taken")]
    [InlineData("    int Price", 1, "Expected")]
    public void AMistakeIsToldWithFileAndLine(string text, int line, string message)
    {
        var error = Assert.Single(SchemaParser.Parse([("a.sheets", Sound), ("b.sheets", text)]).Errors);
        Assert.Equal(new SourcePlace("b.sheets", line), error.Place);
        Assert.Contains(message, error.Message);
    }
}
