import {StyleSheet} from 'react-native'
import {IS_ANDROID, IS_IOS, IS_NATIVE, IS_WEB} from '@/env'

/** The value on that platform, and nothing elsewhere; a style list skips the absent one. */
export const web = <T>(value: T): T | undefined => (IS_WEB ? value : undefined)
export const native = <T>(value: T): T | undefined => (IS_NATIVE ? value : undefined)
export const ios = <T>(value: T): T | undefined => (IS_IOS ? value : undefined)
export const android = <T>(value: T): T | undefined => (IS_ANDROID ? value : undefined)

type Choices<T> = Partial<Record<'web' | 'native' | 'ios' | 'android' | 'default', T>>

export function platform<T>(choices: Choices<T>): T | undefined {
  const keys = [
    IS_ANDROID && 'android',
    IS_IOS && 'ios',
    IS_NATIVE && 'native',
    IS_WEB && 'web',
    'default',
  ] as const
  const key = keys.find(name => name && name in choices)
  return key ? choices[key] : undefined
}

/** One style object from a list, later entries winning. */
export const flatten = StyleSheet.flatten
