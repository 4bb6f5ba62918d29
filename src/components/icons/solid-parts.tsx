import type {ColorValue} from 'react-native'
import {Path} from 'react-native-svg'

/** A solid form; `holes` cuts what lies inside it out by the even-odd rule. */
export type Part = {d: string; holes?: boolean}

/** The paths of an icon, all in one colour. */
export const solidParts = (parts: Part[], fill: ColorValue) =>
  parts.map(({d, holes}) => {
    const rule = holes ? 'evenodd' : undefined
    return <Path key={d} d={d} fill={fill} fillRule={rule} clipRule={rule} />
  })
