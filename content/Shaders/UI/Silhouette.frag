// The outline of a picture, filled with its tint.
vec4 Pixel()
{
    return Picture(uv).a * tint;
}
