import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {Loader} from '@/components/Loader/Loader'
import {SheetNoteText, SheetRow} from '@/components/MirvakSheet'
import {atoms as a} from '@/components/theme'

interface Query {
  data: unknown
  isError: boolean
  isFetching: boolean
  refetch: () => Promise<unknown>
}

interface Props {
  queries: Query[]
  /** What could not be loaded. */
  failure: string
  testID?: string
  children: ReactNode
}

/** Shows what needs some answers once they are there; until then that they are coming, or a way to ask again. */
export function Awaited({queries, failure, testID, children}: Props) {
  const {t} = useLingui()
  const missing = queries.filter(({data}) => data === undefined)
  if (!missing.length) return children
  const failed = missing.filter(({isError, isFetching}) => isError && !isFetching)
  if (!failed.length) {
    return (
      <View
        accessible
        role="progressbar"
        accessibilityLabel={t`Loading`}
        style={[a.align_center, a.py_2xl]}
      >
        <Loader size="xl" />
        <SheetNoteText>{t`Loading`}</SheetNoteText>
      </View>
    )
  }
  return (
    <SheetRow
      icon={Warning}
      label={failure}
      note={t`Tap to try again`}
      hint={t`Asks for it once more`}
      chevron={false}
      testID={testID}
      onPress={() => {
        for (const {refetch} of failed) void refetch()
      }}
    />
  )
}
