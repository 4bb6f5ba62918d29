import {useMutation} from '@tanstack/react-query'
import {createOnceEach} from '@/base/once'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {makeProjectStore, type NewProject, type Project} from '@/lib/business/api/projects'
import {opensShop} from '@/state/age/dob-gate'
import {projectOf, useRefreshMade} from './make'

interface PlainProject {
  wanted: NewProject
  /** It gets a shop of its own, which stays empty at first. */
  sells: boolean
}

const inOneGo = createOnceEach<Project>()

const createPlain = ({wanted, sells}: PlainProject) =>
  inOneGo(wanted.requestKey, async () => {
    const project = await projectOf(wanted)
    if (sells) {
      await opensShop(getMirvakApiClient(), () => makeProjectStore(project.id, wanted.title))
    }
    return project
  })

/** Makes a project of a name and what it can do, with nothing filled in. */
export function useCreatePlainProject() {
  // The project can be there although its shop was refused.
  const onSettled = useRefreshMade()
  return useMutation({mutationFn: createPlain, onSettled, networkMode: 'always'})
}
