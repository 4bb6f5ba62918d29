import {transformSync} from '@babel/core'
import {expect, test} from 'vitest'

const source = `
  import Animated, {useAnimatedStyle} from 'react-native-reanimated'
  export function Line({frames}) {
    const long = useAnimatedStyle(() => ({width: Math.max(...frames.get().map(one => one.width))}))
    return <Animated.View style={long} />
  }`

test('what a phone runs for each frame takes its small functions along', () => {
  const asMetro = {
    name: 'metro',
    bundler: 'metro',
    platform: 'android',
    engine: 'hermes',
    supportsStaticESM: true,
    supportsReactCompiler: true,
  }
  const {code} = transformSync(source, {filename: 'src/Line.jsx', caller: asMetro})!
  expect(code).toContain('react/compiler-runtime')
  // Moved out of the worklet, one would be a function of another thread, and end the app.
  expect(code).not.toContain('_temp')
})
