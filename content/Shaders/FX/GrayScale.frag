//! color _Color 1 1 1 0

// A picture whose colours give way to one tone, as far as the alpha of that tone says.
vec4 Pixel()
{
    vec4 color = Picture(uv);
    float grey = dot(color.rgb, vec3(0.299, 0.587, 0.114));
    return vec4(mix(color.rgb, grey * _Color.rgb, _Color.a), color.a);
}
