/*
 * Shows the action tabs and prints below them whatever `onZoom` last reported. The negative margin
 * widens them by the large padding, which the text adds back.
 */
import {useState} from 'react'
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {ActionTabs} from '@/screens/StudioWorkspace/duties/ActionTabs'

export function Duties() {
  const [opened, setOpened] = useState('')
  return (
    <View style={{marginHorizontal: -a.px_lg.paddingLeft}}>
      <ActionTabs onZoom={setOpened} />
      <Text testID="openedView" style={[a.text_sm, a.px_lg]}>
        {opened}
      </Text>
    </View>
  )
}
