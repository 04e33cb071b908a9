namespace Quorin;

public partial class DevVariable
{
    /// <summary>The range and the steps of a slider that changes a variable.</summary>
    public class SliderDesc
    {
        public int IntMin;
        public int IntMax;
        public int IntStep;
        public float FloatMin;
        public float FloatMax;
        public float FloatStep;

        /// <summary>The format in which the value is shown.</summary>
        public string FormatString = "F";

        public bool IsIntRanged => IntMin != IntMax;
        public bool IsFloatRanged => FloatMin != FloatMax;
        public bool IsRanged => IsIntRanged || IsFloatRanged;
    }
}
