import { tryShare } from './share'

tryShare(2)
