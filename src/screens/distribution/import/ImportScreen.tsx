/*
 * Holds the import from the first step to the last and shows the component that belongs to the
 * current one. `useImport` is called here and not in the steps, so the file, the plan and the
 * result outlive the change from one step to the next. The screen also decides whose people they
 * will be, and asks before work is lost by leaving.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useLeave} from '@/components/forms/useLeave'
import {atoms as a, useTheme} from '@/components/theme'
import {isSupervisor} from '@/lib/distribution/rights'
import {useContentWidth} from '@/screens/distribution/kit/dir'
import {ScreenHeader} from '@/screens/distribution/kit/ScreenHeader'
import {useDistributionMe} from '@/state/distribution/me'
import type {DistributionScreenProps} from '../routes'
import {ColumnsStep} from './ColumnsStep'
import {DoneStep} from './DoneStep'
import {FileStep} from './FileStep'
import {Stepper} from './Stepper'
import {useImport} from './useImport'

/**
 * 'map' and 'importing' share 1, so the stepper stays at “Columns” until the answer is there.
 */
const INDEX = {file: 0, map: 1, importing: 1, done: 2}

/** Takes people in from a spreadsheet. */
export function ImportScreen({route}: DistributionScreenProps<'Import'>) {
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  const width = useContentWidth()
  const {data: me} = useDistributionMe()
  const choosesAgent = isSupervisor(me?.agent.role)
  // The route only gives the first value; after that the select in `FileStep` changes it.
  const [chosen, setChosen] = useState(route.params?.targetAgentId)
  // Whoever can't choose gets their own id, and a `targetAgentId` in the route has no effect for
  // them. Until `me` has loaded, that id is undefined and no file can be picked.
  const agentId = choosesAgent ? chosen : me?.agent.id
  const flow = useImport(agentId)
  const {step} = flow
  const isImporting = step === 'importing'
  // A mere guess is not worth a question, as picking the file again brings it back. `isCorrected`
  // stays true after the import is done, so the step has to be checked with it.
  useLeave(isImporting || (step === 'map' && flow.isCorrected), undefined, {
    message: isImporting
      ? t`The import is still running. You would not see who is left out.`
      : t`What you have matched will be lost.`,
    stay: t`Stay`,
  })
  return (
    <View testID="distributionImport" style={[a.flex_1, bg]}>
      <ScreenHeader title={t`Import`} />
      <View style={[a.px_lg, a.pt_sm, a.pb_lg, width]}>
        <Stepper index={INDEX[step]} labels={[t`File`, t`Columns`, t`Done`]} />
      </View>
      {step === 'file' && (
        <FileStep
          flow={flow}
          agentId={agentId}
          onChooseAgent={choosesAgent ? setChosen : undefined}
        />
      )}
      {(step === 'map' || step === 'importing') && (
        <ColumnsStep flow={flow} agentId={choosesAgent ? agentId : undefined} />
      )}
      {step === 'done' && <DoneStep flow={flow} />}
    </View>
  )
}
