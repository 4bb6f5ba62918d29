/*
 * Puts a title, an explanation and a button for a new moderation list around the shared list
 * component, which the "mod" filter narrows. It fetches nothing itself. The purpose given to the
 * button fits the filter, so what is made here is of the kind shown here.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {MOD_LIST} from '@/components/lists/ListCard'
import {MyLists} from '@/components/lists/MyLists'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {NewListButton} from './NewListButton'

/** The moderation lists that the reader keeps, and those of others that are in force. */
export function ModerationModlists() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // The header below calls the hook useReading inside the JSX, so no early return may come before
  // it.
  return (
    <Layout.Screen testID="moderationModlistsScreen">
      <Layout.ViewHeader title={t`Moderation lists`} />
      <MyLists
        filter="mod"
        emptyMessage={t`You have no moderation lists, and use nobody else’s.`}
        header={
          <View style={[useReading().alignStart, a.px_lg, a.pb_md, a.gap_md]}>
            <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
              {t`Everybody on a moderation list can be muted or blocked at once, by you and by others.`}
            </Text>
            <NewListButton purpose={MOD_LIST} />
          </View>
        }
      />
    </Layout.Screen>
  )
}
