import type {ReactNode} from 'react'
import {View} from 'react-native'
import {atoms as a} from '@/components/theme'

/** Bars that are compared with each other: no line parts them. */
export const Bars = ({children}: {children: ReactNode}) => <View style={a.py_xs}>{children}</View>
