import {Path} from 'react-native-svg'
import {brandMark} from './brand'

const NECK = 'M6 20.5V8.75a3.5 3.5 0 0 1 3.5-3.5h1'
const JOINT = 'M10.25 5.5l1-1'
const HEAD = 'M20.75 6.75 12.5 15a5.84 5.84 0 0 1 8.25-8.25Z'
const BASE_AND_HEAD = `M3.25 20.75h17.5${HEAD}`
/** Smaller, its lines would run into each other: the lamp does without its joint and its base. */
const WHOLE_FROM = 24

/** The assistant's mark, a lamp: drawn in lines, its inside tinted where `tints` say so. */
export const createVorn = (strokeWidth: number, tints?: {neck: number; head: number}) =>
  brandMark({
    viewBox: '0 0 24 24',
    draw: (color, width) => {
      const pen = {
        stroke: color,
        strokeWidth,
        strokeLinecap: 'round',
        strokeLinejoin: 'round',
      } as const
      const tint = (opacity?: number) =>
        opacity ? {fill: color, fillOpacity: opacity} : {fill: 'none'}
      return (
        <>
          <Path d={NECK} {...pen} {...tint(tints?.neck)} />
          {width >= WHOLE_FROM && <Path d={JOINT} {...pen} fill="none" />}
          <Path d={width >= WHOLE_FROM ? BASE_AND_HEAD : HEAD} {...pen} {...tint(tints?.head)} />
        </>
      )
    },
  })
