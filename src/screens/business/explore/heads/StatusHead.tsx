import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {kindOfProject} from '@/lib/business/kind'
import {openBusinessSwitch} from '@/state/business/business'
import {useProjectQuery, useProjectStoreQuery} from '@/state/business/queries/projects'
import {setHomeProject} from '@/state/home/project'
import {openSheetPage} from '@/state/shell/plus-sheet/plus-store'
import {BusinessSentence} from '../BusinessSentence'
import {whatOf} from '../what'
import {useWhatWord} from '../words'
import {useHasSeveral} from './several'

/** One business of the user, in one sentence. */
export function StatusHead({projectId}: {projectId: string}) {
  const {t} = useLingui()
  const whatWord = useWhatWord()
  const hasSeveral = useHasSeveral()
  const {data: project} = useProjectQuery(projectId)
  const {data: store} = useProjectStoreQuery(projectId, {enabled: !!project?.store})
  const title = project?.title.trim() || t`Your business`

  // The header's button for more is about it.
  const isLoaded = project !== undefined
  useEffect(() => {
    if (!isLoaded) return
    setHomeProject({id: projectId, title})
    return () => setHomeProject(null)
  }, [isLoaded, projectId, title])

  if (!project) return <BusinessSentence keep />
  const openIt = () => openSheetPage({name: 'project', id: projectId, title})
  const kind = kindOfProject(project, project.store !== null)
  const town = kind === 'page' ? undefined : store?.city?.trim()
  return (
    <BusinessSentence
      keep
      hint={hasSeveral ? t`Its name leads to your other businesses` : undefined}
      model={{
        shape: town ? 'statusIn' : 'status',
        parts: {
          name: {label: title, onPress: hasSeveral ? openBusinessSwitch : openIt},
          what: {label: whatWord(whatOf(project, kind))},
          ...(town && {town: {label: town}}),
        },
        face: {avatar: project.thumbnailUrl, name: title},
      }}
    />
  )
}
