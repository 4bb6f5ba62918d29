import {createContext, type ReactNode, useContext} from 'react'
import {StyleSheet, View} from 'react-native'
import {readingOf} from '@/components/kit/reading'

/** The rows get no narrower than this beside a profile. */
export const BESIDE_ROWS_MIN = 264
/** From this width on, a profile stands beside its rows. */
export const BESIDE_FROM = 640

const ProfileBeside = createContext(false)
ProfileBeside.displayName = 'SigProfileBeside'
export const useProfileBeside = () => useContext(ProfileBeside)

interface Props {
  on: boolean
  rtl: boolean
  /** The profile. */
  head: ReactNode
  /** What can be done about it. */
  children: ReactNode
}

/** A profile with its rows: beside each other where there is room, otherwise one below the other. */
export function Beside({on, rtl, head, children}: Props) {
  return (
    <ProfileBeside.Provider value={on}>
      <View style={on && readingOf(rtl).row}>
        <View style={on && styles.profile}>{head}</View>
        <View style={on && styles.rows}>{children}</View>
      </View>
    </ProfileBeside.Provider>
  )
}

const styles = StyleSheet.create({
  profile: {flexGrow: 1.25, flexShrink: 1, flexBasis: 0, minWidth: 0},
  rows: {flexGrow: 1, flexShrink: 1, flexBasis: 0, minWidth: BESIDE_ROWS_MIN},
})
