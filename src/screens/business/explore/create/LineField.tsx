import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {SheetField} from '@/components/MirvakSheet'
import {LONGEST_BUSINESS_LINE} from '@/lib/business/limits'
import {usePlaceRoomWords} from '@/screens/business/NewProject/words'
import {forgetMissedLine, readBusinessLine, useLineState} from '@/state/business/make/line'

/** One sentence can answer most of the questions. */
export function LineField() {
  const {t} = useLingui()
  const words = usePlaceRoomWords()
  const state = useLineState()
  const [typed, setTyped] = useState('')
  const send = async () => {
    const text = typed.trim()
    if (!text || !(await readBusinessLine(text, words))) return
    // It may say more by then.
    setTyped(now => (now.trim() === text ? '' : now))
  }
  const notes = {
    '': undefined,
    reading: t`Reading…`,
    missed: t`That doesn’t say yet what it is, what it is called or where it is. Say it another way?`,
  }
  return (
    <View accessibilityLiveRegion="polite">
      <SheetField
        testID="businessLine"
        placeholder={t`A riad called Dar Lina in Fez with 5 rooms`}
        hint={t`Say in one sentence what you offer`}
        autoCapitalize="sentences"
        maxLength={LONGEST_BUSINESS_LINE}
        returnKeyType="go"
        value={typed}
        onChangeText={text => {
          forgetMissedLine()
          setTyped(text)
        }}
        onSubmitEditing={() => void send()}
        note={notes[state]}
      />
    </View>
  )
}
