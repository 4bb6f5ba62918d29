import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Picker} from '@/components/actions/pickers/Picker'
import {ActionSentence} from '@/components/actions/sentence/ActionSentence'
import {StepOnPage} from '@/components/actions/sentence/step'
import {Button, ButtonText} from '@/components/Button/Button'
import {InSurface} from '@/components/Button/context'
import {Still} from '@/components/forms/Still'
import {MirvakSheet, SHEET, SheetScroll} from '@/components/MirvakSheet'
import {atoms as a, useTheme} from '@/components/theme'
import type {SentenceAction} from '@/lib/actions/action'
import {useSaidPlaces} from '@/state/actions/sentence/said'
import {useStart} from '@/state/actions/sentence/start'
import {editSlot, endAction, useOutsideAction} from '@/state/home/explore/action'
import {push} from '@/state/shell/navigation/ref'
import {ActionStage} from './ActionStage'
import {SayField} from './SayField'

/**
 * Shows a sentence that belongs to no tab over whatever is in front, with what changes its words, and what
 * carries it out.
 */
export function ActionHost() {
  const {t} = useLingui()
  const {scheme} = useTheme()
  const action = useOutsideAction()
  useStart(action)
  useSaidPlaces(action)
  // A sheet that leaves keeps its words.
  const [last, setLast] = useState(action)
  if (action && action !== last) setLast(action)
  return (
    <MirvakSheet
      open={action !== undefined}
      label={t`What you want to do`}
      testID="actionHost"
      onClose={endAction}
      onBack={action?.editing ? () => editSlot(null) : undefined}
    >
      {last && (
        <InSurface.Provider value={scheme === 'dark'}>
          <Sentence action={last} />
        </InSurface.Provider>
      )}
    </MirvakSheet>
  )
}

function Sentence({action}: {action: SentenceAction}) {
  const {t} = useLingui()
  const {editing, done} = action
  const [isSending, setSending] = useState(false)
  return (
    <SheetScroll fit>
      <View style={a.gap_lg}>
        <Still isOn={isSending}>
          <ActionSentence action={action} />
        </Still>
        {editing ? (
          <StepOnPage bottom={0} hasField>
            <Picker action={action} />
            <SayField action={action} />
          </StepOnPage>
        ) : done ? (
          <View style={[a.gap_sm, {paddingHorizontal: SHEET.SIDE}]}>
            {action.key === 'stay' && (
              <Button
                label={t`Your booking`}
                color="primary"
                size="large"
                onPress={() => {
                  endAction()
                  push('MyBookingDetail', {bookingId: done.id})
                }}
              >
                <ButtonText>{t`Your booking`}</ButtonText>
              </Button>
            )}
            <Button
              label={t`Done`}
              color={action.key === 'stay' ? 'secondary' : 'primary'}
              size="large"
              onPress={endAction}
            >
              <ButtonText>{t`Done`}</ButtonText>
            </Button>
          </View>
        ) : (
          <View style={{paddingHorizontal: SHEET.SIDE}}>
            <ActionStage onSending={setSending} />
          </View>
        )}
      </View>
    </SheetScroll>
  )
}
