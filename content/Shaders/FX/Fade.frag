//! color _Color 0 0 0 1

vec4 Pixel() { return vec4(_Color.rgb * _Color.a, _Color.a); }
