import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useStore} from '@/base/store'
import {BigAction} from '@/components/hub/BigAction'
import {HubPageFrame} from '@/components/hub/HubPageFrame'
import {AtRest} from '@/components/layer/Layer'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {drivenTitle} from '@/lib/rides/drive/titles'
import {Heads, Note, Step, Working} from '@/shell/hub/pieces'
import type {DriveDesk} from '@/state/rides/drive/desk'
import {type DriveState, hasWork} from '@/state/rides/drive/next'
import {useHubPage} from '@/state/shell/hub/page'
import {useNoticed} from '@/state/shell/noticed'
import {Looking} from './Looking'
import {SignUp} from './SignUp'
import {useDrive} from './useDrive'
import {Work} from './Work'

/** Where people sign up to drive, go online, name their price and drive. */
export function DrivePage({footSpace}: {footSpace: number}) {
  const {t} = useLingui()
  const {depth} = useHubPage()
  const desk = useDrive()
  const drive = useStore(desk)
  const {isTrouble, line, ride, own, requests, deliveries} = drive
  const [choices, setChoices] = useState(0)
  // Whoever is chosen may not be looking.
  useNoticed(drive.isKnown ? !!ride && t(drivenTitle(ride.status)) : undefined)
  const cards = [...own, ...requests, ...deliveries].map(({id}) => id)
  return (
    <HubPageFrame
      title={t`Drive`}
      depth={depth}
      footSpace={footSpace}
      step={ride?.id ?? (hasWork(drive) ? 'working' : 'waiting')}
      toEnd={choices}
      hasFields
    >
      <AtRest
        of={[isTrouble, line, ride?.id, ...cards]}
        style={[a.px_lg, a.pt_sm, a.pb_xl, a.gap_lg]}
      >
        {drive.isTrouble && drive.isKnown && (
          <Note
            title={t`No connection`}
            line={t`What you see may be out of date. We’ll keep trying.`}
          />
        )}
        <Latest line={drive.line} />
        <Body desk={desk} drive={drive} onChoice={() => setChoices(choices + 1)} />
      </AtRest>
    </HubPageFrame>
  )
}

/** What happened last. */
function Latest({line}: {line?: string}) {
  const {ink} = useSheetTones()
  return (
    <View ref={useNoticed(line ?? '')}>
      {line && (
        <Text
          testID="driveLine"
          style={[a.text_md, a.font_semi_bold, a.leading_snug, {color: ink}]}
        >
          {line}
        </Text>
      )}
    </View>
  )
}

export interface DriveProps {
  desk: DriveDesk
  drive: DriveState
}

function Body({onChoice, ...props}: DriveProps & {onChoice: () => void}) {
  const {t} = useLingui()
  const {desk, drive} = props
  if (!drive.isKnown) {
    return drive.isLoaded ? (
      <Step>
        <Heads line={t`We can’t reach your page`} />
        <Note title={t`Check your connection and try again.`} />
        <BigAction testID="driveRetry" label={t`Try again`} hint="" onPress={desk.refresh} />
      </Step>
    ) : (
      <Working line={t`One moment…`} />
    )
  }
  // Somebody who waits comes before one's own details.
  if (drive.form && !hasWork(drive))
    return <SignUp {...props} form={drive.form} onChoice={onChoice} />
  if (drive.provider?.status === 'approved') return <Work {...props} provider={drive.provider} />
  return <Looking {...props} />
}
