"""Finds the 18 framings of the battle's camera: python3 tools/arenas/framings.py

Normal ones are made for 7:3, square ones for 1:1. What lies between is blended as the battle's camera does it, so the square
ones are chosen for how the blends look, too. A framing: place x y z, field of view, where the point 0,1,0 shows (from the lower
left). `cost` says what a good picture is; change it there.
"""
import math, random, json, sys
from multiprocessing import Pool
def sub(a,b): return tuple(x-y for x,y in zip(a,b))
def dot(a,b): return sum(x*y for x,y in zip(a,b))
def cross(a,b): return (a[1]*b[2]-a[2]*b[1], a[2]*b[0]-a[0]*b[2], a[0]*b[1]-a[1]*b[0])
def norm(a): l=math.sqrt(dot(a,a)); return tuple(x/l for x in a)
def basis(yaw,pitch):
    f=(math.sin(yaw)*math.cos(pitch), math.sin(pitch), math.cos(yaw)*math.cos(pitch))
    r=norm(cross((0,1,0),f)); u=cross(f,r); return f,r,u
def project(cam,p,aspect):
    x,y,z,fov,yaw,pitch=cam; f,r,u=basis(yaw,pitch); d=sub(p,(x,y,z))
    depth=dot(d,f); t=math.tan(math.radians(fov)/2)
    return 0.5+dot(d,r)/depth/t/aspect/2, 0.5+dot(d,u)/depth/t/2
PIVOT=(0,1,0)
def aim(fr,aspect):
    x,y,z,fov,px,py=fr; t=math.tan(math.radians(fov)/2)
    d=(PIVOT[0]-x,PIVOT[1]-y,PIVOT[2]-z); yaw=math.atan2(d[0],d[2]); pitch=math.atan2(d[1],math.hypot(d[0],d[2]))
    yaw-=math.atan((px-.5)*2*aspect*t); pitch-=math.atan((py-.5)*2*t)
    for _ in range(2):
        q=project((x,y,z,fov,yaw,pitch),PIVOT,aspect); yaw+=math.atan((q[0]-px)*2*aspect*t); pitch+=math.atan((q[1]-py)*2*t)
    return (x,y,z,fov,yaw,pitch)
def see(fr,h1,h2,a):
    cam=aim(fr,a); P=[project(cam,p,a) for p in ((0,0,-7),(0,h1,-7),(0,0,7),(0,h2,7))]
    return P
WISH={1:(.40,.24),2:(.50,.29),4:(.58,.36)}
# The parts of the screen that the interface covers, in its units: the scoreboard at the top, the skills at the right, the energy
# at the bottom. The picture is 900 high, or 1600 wide on narrow screens.
def room(a):
    h=900 if a>16/9 else 1600/a; w=h*a
    return 1-215/h, 1-262/h, 1-400/w, 420/h, 100/h     # shares of the screen: highest own and other figure, skills from here and up to there, the energy's end
def cost(fr,h1,h2,a):
    o,ot,e,et=see(fr,h1,h2,a); f1=ot[1]-o[1]; f2=et[1]-e[1]; w1=f1*.5/a; w2=f2*.5/a
    k=min(1,(a-1)/1.2)                       # on narrow screens figures are smaller
    g1,g2=WISH[h1][0]*(.74+.26*k),WISH[h2][1]*(.80+.20*k)
    ox,ex=(.29,.67) if a>1.6 else (.32,.72)
    oy,ey=.21,(.43 if a>1.9 or a<1.6 else .46)
    c=30*(o[0]-ox)**2+30*(e[0]-ex)**2+60*(o[1]-oy)**2+25*(e[1]-ey)**2+14*(f1-g1)**2+22*(f2-g2)**2
    top1,top2,side,skills,low=room(a)
    c+=400*max(0,ot[1]-top1)**2+400*max(0,et[1]-top2)**2+400*max(0,o[0]+w1-(e[0]-w2)+.05)**2
    c+=300*max(0,.02-(o[0]-w1))**2+300*max(0,low+.05-o[1])**2
    c+=900*max(0,e[0]+w2-side+.01)**2*(max(0,skills-e[1])>0)+300*max(0,e[0]+w2-.94)**2
    x,y,z,fov,px,py=fr; c+=.0006*(fov-16)**2*(1 if fov>16 else 3)+.6*max(0,1.5-y)**2+.3*max(0,y-3.2)**2
    return c
mix=lambda a,b,w: [p*w+q*(1-w) for p,q in zip(a,b)]
def search(f,start,seed):
    r=random.Random(seed); best=start; bc=f(best); step=[2,.7,4,3,.05,.05]; s=1.
    for i in range(9000):
        t=[b+r.gauss(0,1)*k*s for b,k in zip(best,step)]
        if not 8<t[3]<50: continue
        c=f(t)
        if c<bc: best,bc,s=t,c,min(1,s*1.2)
        else: s=max(2e-4,s*.994)
    return best,bc
def one(hh):
    h1,h2=hh; start=[7.8,1.7,-21,16,.54,.57]
    n=min((search(lambda f:cost(f,h1,h2,7/3)+cost(f,h1,h2,20/9),start,s) for s in (1,2)),key=lambda q:q[1])[0]
    q=min((search(lambda f:.5*cost(f,h1,h2,1.)+sum(cost(mix(n,f,(a-1)/(4/3)),h1,h2,a) for a in (4/3,16/9)),start,s) for s in (1,2)),key=lambda q:q[1])[0]
    return n,q
def weights(x,y):
    g={}
    names={(1,1):'SS',(1,2):'SM',(1,4):'SL',(2,1):'MS',(2,2):'MM',(2,4):'ML',(4,1):'LS',(4,2):'LM',(4,4):'LL'}
    xs=(1,2) if x<2 else (2,4); ys=(1,2) if y<2 else (2,4)
    for a in xs:
        for b in ys:
            d=math.hypot(a-x,b-y); g[names[a,b]]=1e30 if d==0 else 1/d
    t=sum(g.values()); return {k:v/t for k,v in g.items()}
def framing(data,h1,h2,aspect):
    x,y=min(4,max(1,h1)),min(4,max(1,h2)); w=weights(x,y)
    bl=lambda i:[sum(data[k][i][j]*v for k,v in w.items()) for j in range(6)]
    k=0 if aspect<1 else (min(aspect,7/3)-1)/(4/3)
    return mix(bl(0),bl(1),k)
if __name__=='__main__':
    L='SML'; H={'S':1,'M':2,'L':4}; keys=[a+b for a in L for b in L]
    with Pool(8) as p: out=p.map(one,[(H[k[0]],H[k[1]]) for k in keys],chunksize=1)
    data=dict(zip(keys,out))
    if len(sys.argv)>1: json.dump(data,open(sys.argv[1],'w'))
    for k in keys:
        print(k,' '.join('%.2f'%v for v in data[k][0]),'|',' '.join('%.2f'%v for v in data[k][1]))
        for a,n in ((20/9,'20:9'),(16/9,'16:9'),(4/3,'4:3')):
            o,ot,e,et=see(framing(data,H[k[0]],H[k[1]],a),H[k[0]],H[k[1]],a); print('    %s own %.2f,%.2f h %.2f  other %.2f,%.2f h %.2f'%(n,*o,ot[1]-o[1],*e,et[1]-e[1]))
