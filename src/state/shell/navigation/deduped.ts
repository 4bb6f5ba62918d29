import {useNavigation} from '@react-navigation/native'
import {useMemo} from 'react'
import {catchSecondTap} from '../layers'
import {useDedupe} from './dedupe'
import type {ScreenNavigation} from './params'

const MOVES = [
  'push',
  'navigate',
  'replace',
  'dispatch',
  'popToTop',
  'popTo',
  'pop',
  'goBack',
] as const
const ANSWERS = ['canGoBack', 'isFocused', 'getState', 'getParent'] as const

type Deduped = Pick<ScreenNavigation, (typeof MOVES | typeof ANSWERS)[number]>

/** The screen's navigation, on which a double tap moves once, and hits nothing on the screen that comes. */
export function useNavigationDeduped(): Deduped {
  const navigation = useNavigation<ScreenNavigation>()
  const dedupe = useDedupe()
  return useMemo(() => {
    const call = (name: keyof Deduped) => navigation[name] as (...args: unknown[]) => unknown
    const move = (name: keyof Deduped, args: unknown[]) =>
      dedupe(() => {
        catchSecondTap()
        call(name)(...args)
      })
    return Object.fromEntries([
      ...MOVES.map(name => [name, (...args: unknown[]) => move(name, args)]),
      ...ANSWERS.map(name => [name, (...args: unknown[]) => call(name)(...args)]),
    ]) as unknown as Deduped
  }, [navigation, dedupe])
}
