import { register, type Area } from '@/navigation'

const shell: Area = {
  owns: ['pages/', 'pageG/system1/'],
  load: () => import('@/shell'),
}

const workflow: Area = {
  owns: ['pageJ/', 'pageG/TaskProcess/'],
  load: () => import('@/workflow'),
}

/** Who answers for which screens. The rest of the route table waits for its area. */
export function registerEverything() {
  register(shell, workflow)
}
